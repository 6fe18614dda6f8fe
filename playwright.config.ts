import { defineConfig } from '@playwright/test';

/** Journeys run against the built client and the running service; `npm test` names the browser. */
export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/setup/client.mjs',
  outputDir: 'test-results',
  fullyParallel: true,
  // Generous: a busy machine is no fault of the code.
  timeout: 90_000,
  forbidOnly: true,
  reporter: [['list'], ['json', { outputFile: '.cache/reports/journeys.json' }]],
  use: {
    launchOptions: { executablePath: process.env['DOVRANE_CHROMIUM'] ?? '/usr/bin/chromium' },
    trace: 'retain-on-failure',
  },
});
