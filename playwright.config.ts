import { defineConfig } from '@playwright/test'
import type { App } from './tests/app'
import { findChromium } from './scripts/chromium.mjs'

// Server and browser live where it is eleven in the morning when the roads begin: none of them meets midnight unasked.
// Each worker reads this file again, and keeps the zone of the first one. East of Greenwich their names have a minus.
if (!process.env.TEST_WORKER_INDEX) {
  const west = new Date().getUTCHours() - 11
  process.env.TZ = `Etc/GMT${west < 0 ? '' : '+'}${west}`
}

const launch = { executablePath: findChromium(), args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'] }

export default defineConfig<App>({
  testDir: 'tests',
  fullyParallel: true,
  workers: process.env.CI ? 6 : '75%',
  // a busy machine takes its time; what is well waits for none of it
  timeout: 180_000,
  expect: { timeout: 30_000 },
  forbidOnly: !!process.env.CI,
  reporter: [['list']],
  use: {
    // a tap on a name that is not there says so in good time
    actionTimeout: 30_000,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: process.env.TZ,
    trace: process.env.CI ? 'off' : 'retain-on-failure',
    launchOptions: launch,
  },
  projects: [
    // nobody types and taps at once: the framework hands on what was typed within a tenth of a second
    { name: 'browser', use: { launchOptions: { ...launch, slowMo: 110 } } },
    // its server is a careless one: every road is walked with exact answers and with such ones, and none twice for it
    { name: 'phone', grepInvert: /@browser/, use: { onPhone: true, careless: 1 } },
  ],
})
