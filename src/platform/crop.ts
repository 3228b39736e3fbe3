interface Clip { left: number, top: number, width: number, height: number }

/** Cuts a part out of a picture on this device, given in parts of the whole, and keeps its sides within `most` px. Completes with where the new picture lies. */
export async function cropPicture(file: string, clip: Clip, most: number): Promise<string> {
  // #ifdef APP-PLUS
  const share = (part: number) => `${(part * 100).toFixed(2)}%`
  const cut = await convert(file, { clip: { left: share(clip.left), top: share(clip.top), width: share(clip.width), height: share(clip.height) } })
  if (Math.max(cut.width, cut.height) <= most) return cut.target
  const { target } = await convert(cut.target, cut.width > cut.height ? { width: `${most}px` } : { height: `${most}px` })
  return target
  // #endif
  // #ifndef APP-PLUS
  const image = new Image()
  image.src = file
  await image.decode()
  const [width, height] = [clip.width * image.naturalWidth, clip.height * image.naturalHeight]
  const scale = Math.min(1, most / Math.max(width, height))
  const canvas = Object.assign(document.createElement('canvas'), { width: Math.round(width * scale), height: Math.round(height * scale) })
  const pen = canvas.getContext('2d')!
  // what is transparent would turn black
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.drawImage(image, clip.left * image.naturalWidth, clip.top * image.naturalHeight, width, height, 0, 0, canvas.width, canvas.height)
  return canvas.toDataURL('image/jpeg', 0.9)
  // #endif
}

// #ifdef APP-PLUS
/** The framework empties folders of this name when the app starts. */
const FOLDER = '_doc/uniapp_temp_cropped'
let made = 0

function convert(src: string, options: PlusZipCompressImageOptions) {
  return new Promise<{ target: string, width: number, height: number }>((resolve, reject) => {
    plus.zip.compressImage({ src, dst: `${FOLDER}/${Date.now()}${++made}.jpg`, quality: 90, ...options }, resolve, reject)
  })
}
// #endif
