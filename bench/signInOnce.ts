import type { Browser } from 'playwright';
import { signIn } from '../e2e/signIn.ts';

/** A new account's session, to open browsers with that are signed in and have nothing else yet. */
export async function signInOnce(browser: Browser, address: string) {
  const context = await browser.newContext();
  const page = await context.newPage();
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'bench@example.org');
  const storageState = await context.storageState();
  await context.close();
  return { storageState };
}
