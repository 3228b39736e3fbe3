/** A colour as text, from its tone in degrees, and how strong and light it is, from 0 to 1. */
export function hexOf(hue: number, strength: number, light: number) {
  const part = (shift: number) => {
    const k = (shift + hue / 60) % 6
    return Math.round(255 * (light - light * strength * Math.max(0, Math.min(k, 4 - k, 1))))
  }
  return `#${[5, 3, 1].map(shift => part(shift).toString(16).padStart(2, '0')).join('')}`
}
