import { reactive, watch } from 'vue'
import { tries } from './lookAgain'
import { comebacks } from './onReturn'

/** Stands where a picture did not arrive. */
const QUIET = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><rect width="200" height="100" rx="24" ry="12" fill="#8882"/></svg>')}`

const lost = reactive(new Set<string>())

/** Each of them is asked for once more. */
export const tryPictures = () => lost.clear()

watch([tries, comebacks], tryPictures)

/** The build puts these two around the address of every picture in a template. */
export const pictureFrame = {
  $arrives: (address: string) => lost.has(address) ? QUIET : address,
  $isLost: (address: string) => void (address && lost.add(address)),
}
