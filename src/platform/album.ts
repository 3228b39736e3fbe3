/** Puts a picture among the phone's own, where a browser downloads it. Tells whether it got there. */
export async function savePicture(url: string): Promise<boolean> {
  try {
    // #ifdef APP-PLUS
    const { statusCode, tempFilePath } = await uni.downloadFile({ url })
    if (statusCode !== 200) return false
    await uni.saveImageToPhotosAlbum({ filePath: tempFilePath })
    // #endif
    // #ifdef H5
    const answer = await fetch(url)
    if (!answer.ok) return false
    const place = URL.createObjectURL(await answer.blob())
    Object.assign(document.createElement('a'), { href: place, download: url.split('/').pop() }).click()
    URL.revokeObjectURL(place)
    // #endif
    return true
  }
  catch {
    return false
  }
}
