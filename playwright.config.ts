import { defineConfig } from '@playwright/test';

/** Journeys run against the built client and the running service; `npm test` names the browser. */
export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/setup/client.mjs',
  outputDir: 'test-results',
  fullyParallel: true,
  forbidOnly: true,
  // Generous: what a journey waits for may have to be fetched first, on a machine that does much else.
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: [['list'], ['json', { outputFile: '.cache/reports/journeys.json' }]],
  use: {
    launchOptions: { executablePath: process.env['DOVRANE_CHROMIUM'] ?? '/usr/bin/chromium' },
    trace: 'retain-on-failure',
  },
});
