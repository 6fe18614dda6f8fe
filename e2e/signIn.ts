import type { Page } from 'playwright';

/** Signs in as a person does, from the client's sign-in page or from the service's own. */
export async function signIn(page: Page, email: string): Promise<void> {
  const toService = page.locator('a[href^="/native/sign-in"]');
  const address = page.getByRole('textbox');
  await toService.or(address).waitFor();
  if (await toService.isVisible()) await toService.click();
  await address.fill(email);
  await address.press('Enter');
  await page.waitForURL((url) => !/^\/(login|native)/.test(url.pathname));
}
