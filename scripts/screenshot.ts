import { join } from 'node:path';
import { chromium } from 'playwright';
import { startOwnService } from '../e2e/service.ts';
import { signIn } from '../e2e/signIn.ts';

// Takes the picture in README.md again, of the client that was built last: `npm run screenshot`.

const executablePath = process.env['DOVRANE_CHROMIUM'] ?? '/usr/bin/chromium';
const [browser, service] = await Promise.all([
  chromium.launch({ executablePath }),
  startOwnService(),
]);
const page = await browser.newPage({ locale: 'en', viewport: { width: 1280, height: 880 } });
await page.goto(`${service.address}/native/sign-in`);
await signIn(page, 'ada.lovelace@example.org');
await page.getByRole('textbox').fill('Plan a lesson on volcanoes');
await page.getByRole('textbox').press('Enter');
// What can be done with an answer stands below it once the agent is done.
await page.getByText('Your lesson on volcanoes is ready').waitFor();
await page.getByRole('button', { name: 'Stop', exact: true }).waitFor({ state: 'hidden' });
await page.evaluate(() => document.fonts.ready);
await page.screenshot({ path: join(import.meta.dirname, '../docs/conversation.png') });
await browser.close();
await service.stop();
