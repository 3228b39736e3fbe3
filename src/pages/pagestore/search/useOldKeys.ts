import { ref } from 'vue'
import { stored } from '@/common/storage'

const MOST = 10

/** What cannot be read counts as nothing. */
function read(): string[] {
  try {
    const words = JSON.parse(stored.get('OldKeys') || '[]')
    return Array.isArray(words) ? words : []
  }
  catch {
    return []
  }
}

/** Words that were searched for on this device, the newest first. */
export function useOldKeys() {
  const oldKeywordList = ref(read())

  function saveKeyword(word: string) {
    oldKeywordList.value = [word, ...read().filter(other => other !== word)].slice(0, MOST)
    stored.set('OldKeys', JSON.stringify(oldKeywordList.value))
  }

  function clear() {
    oldKeywordList.value = []
    stored.remove('OldKeys')
  }

  return { oldKeywordList, saveKeyword, clear }
}
