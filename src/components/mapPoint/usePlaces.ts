import { ref, shallowRef } from 'vue'
import { busy, toast } from '@/common/feedback'
import { latest } from '@/common/loads'
import { settings } from '@/common/settings'

/** A place that the map service knows; `location` is "longitude,latitude". */
export interface Place { name: string, location: string }

/** The map service is none of ours: it gets its key, and nothing of the login. */
const ask = latest(async (fields: Record<string, string>) => {
  const { data } = await uni.request({ url: settings.map.places, data: { key: settings.map.key, ...fields } })
  return (data as { pois?: unknown } | undefined)?.pois
})

/** Looks for places by their name; `types` narrows them to one kind. */
export function usePlaces(types?: string) {
  const words = ref('')
  const places = shallowRef<Place[]>([])

  async function search() {
    try {
      const found = await busy('', () => ask({ keywords: words.value, ...types && { types } }))
      if (!Array.isArray(found)) return
      places.value = found.filter(({ name, location }) => name && location)
      if (!places.value.length) toast('没有找到这个地方，请换个名称')
    }
    catch {
      toast('没有搜索到，请重试')
    }
  }

  function choose({ name }: Place) {
    places.value = []
    words.value = name
  }

  return { words, places, search, choose }
}
