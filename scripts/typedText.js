// Runs in every page's document.

// before a field takes what is typed, chosen from the keyboard or pasted
addEventListener('beforeinput', (event) => {
  const { target: field, data, cancelable } = event
  // what a keyboard still composes can't be held up
  if (field.tagName !== 'INPUT' || !data || !cancelable) return
  // the framework forgets a point that stands first: ".5" would become 5. Its fields for whole numbers have a pattern
  if (data === '.' && field.type === 'number' && !field.pattern && String(getSelection()) === field.value) document.execCommand('insertText', false, '0')
  // copied with its country and its gaps, a phone number would not fit
  const [, number] = (field.maxLength === 11 && /^(?:00)?(?:86)?(1\d{10})$/.exec(data.replace(/\D/g, ''))) || []
  if (!number || number === data) return
  event.preventDefault()
  document.execCommand('insertText', false, number)
}, true)

// a keyboard that makes the window lower lifts the bar at the foot over its field: the app's styles keep room for that (`scroll-padding`).
// A browser's own bar does so too, while somebody scrolls: a field that is out of sight by then stays there
let windowHeight = innerHeight
addEventListener('resize', () => {
  const field = document.querySelector('input:focus, textarea:focus')
  const { top, bottom } = field?.getBoundingClientRect() ?? {}
  if (innerHeight < windowHeight && top >= 0 && bottom <= windowHeight) field.scrollIntoView({ block: 'nearest' })
  windowHeight = innerHeight
})
