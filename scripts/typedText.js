// Runs in every page's document, before a field takes what is typed, chosen from the keyboard or pasted.
addEventListener('beforeinput', (event) => {
  const { target: field, data } = event
  if (field.tagName !== 'INPUT' || !data) return
  // the framework forgets a point that stands first: ".5" would become 5
  if (data === '.' && field.type === 'number' && String(getSelection()) === field.value) document.execCommand('insertText', false, '0')
  // copied with its country and its gaps, a phone number would not fit
  const [, number] = /^(?:(?:00)?86)?(1\d{10})$/.exec(data.replace(/[\s+()\-\u202a-\u202e]/g, '')) || []
  if (!number || number === data) return
  event.preventDefault()
  document.execCommand('insertText', false, number)
}, true)
