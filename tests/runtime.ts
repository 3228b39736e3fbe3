import { beforeEach, vi } from 'vitest'
import { promised } from '../src/common/req/promised'
import { store } from '../src/common/store'

const storage = new Map<string, unknown>()

/** The little of the platform that modules without a screen call. Tests replace what they look at. */
export const runtime = {
  getStorageSync: (key: string) => storage.get(key) ?? '',
  setStorageSync: (key: string, value: unknown) => void storage.set(key, value),
  removeStorageSync: (key: string) => void storage.delete(key),
  getSystemInfoSync: () => ({ platform: 'android', statusBarHeight: 20 }),
  request: vi.fn(),
  showToast: vi.fn(),
  showLoading: vi.fn(),
  hideLoading: vi.fn(),
  reLaunch: vi.fn(),
  navigateTo: vi.fn(),
  navigateBack: vi.fn(),
  switchTab: vi.fn(),
  onAppShow: vi.fn(),
  onAppHide: vi.fn(),
  onNetworkStatusChange: vi.fn(),
}

vi.stubGlobal('uni', runtime)
vi.stubGlobal('location', { origin: 'http://server' })
vi.stubGlobal('history', { state: null })
vi.stubGlobal('addEventListener', vi.fn())
vi.stubGlobal('document', { body: { classList: { toggle() {} } } })
const pages = [{ route: 'pages/pagestore/tabbar/home' }]
vi.stubGlobal('getCurrentPages', () => pages)

// while a test stops the clock no file can arrive
await Promise.all([promised('/'), promised('action')])

beforeEach(() => {
  storage.clear()
  store.access_id = ''
  vi.clearAllMocks()
})
