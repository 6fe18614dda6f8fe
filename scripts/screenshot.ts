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
const page = await browser.newPage({ locale: 'en', viewport: { width: 1280, height: 620 } });
await page.goto(`${service.address}/native/sign-in`);
await signIn(page, 'ada.lovelace@example.org');
await page.getByRole('heading', { level: 1 }).waitFor();
await page.evaluate(() => document.fonts.ready);
await page.screenshot({ path: join(import.meta.dirname, '../docs/start.png') });
await browser.close();
await service.stop();
