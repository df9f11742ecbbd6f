import { defineConfig } from '@playwright/test';
import { findChromiumForJourneys } from './scripts/chromium.mjs';

const executablePath = findChromiumForJourneys();

/** Chromium heeds only the last list that it gets, so what matters of Playwright's own stands here again. */
const disabledFeatures = [
  // Every window loads two pages for the suggestions of its address bar, which takes longer than the app's own start.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  // It starts a process for each page that may be opened next.
  'SpareRendererForSitePerProcess',
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'BlockOriginHeaderModificationOnRedirect',
  'DestroyProfileOnBrowserClose',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'ThirdPartyStoragePartitioning',
  'Translate',
];

/** A journey is over before it pays to compile the app's code a second and third time. */
const compileOnce = '--js-flags=--no-opt,--no-maglev,--liftoff-only';

export default defineConfig({
  testDir: 'tests/journeys',
  globalSetup: './tests/journeys/buildApp.ts',
  outputDir: 'test-results/journeys',
  fullyParallel: true,
  workers: 6,
  // As in `vitest.config.ts`: look into what needed its second try, since the cause may be the app.
  retries: process.env.CI ? 1 : 0,
  // Generous: they only end what hangs, and a busy machine must not look like that.
  timeout: 300_000,
  expect: { timeout: 20_000 },
  // The counts go to a file that `npm test` names; without one they would be printed.
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_NAME ? [['list'], ['json']] : 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'Asia/Seoul',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath,
      // Without hinting, letters are as wide in a Chromium without windows as in one that has them.
      args: ['--no-sandbox', '--font-render-hinting=none', compileOnce, `--disable-features=${disabledFeatures}`],
    },
  },
});
