const drawing = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="-12 -12 48 48" fill="none" stroke="#fff" stroke-width="1.75" stroke-linecap="round"><circle cx="12" cy="12" r="24" fill="#c9c2b8" stroke="none"/><circle cx="12" cy="8" r="5"/><path d="M20 21a8 8 0 0 0-16 0"/></svg>'

/** The face of whoever has none. It is no file: plain `img`s on a phone find none of the app's. */
export const noFace = `data:image/svg+xml,${encodeURIComponent(drawing)}`
