import type { Locator, Page } from '@playwright/test';

/** What journeys do with a deck that somebody edits. */

export const slides = (page: Page) =>
  page.getByRole('region', { name: 'Slides' }).getByRole('button', { name: /^Slide \d/ });
export const canvas = (page: Page) => page.getByLabel(/^Slide \d+ of/);
/** Of the slide in sight. */
export const textOf = (page: Page) => page.getByRole('region', { name: 'Text of the slide' });

export async function makeDeck(page: Page): Promise<string> {
  await page.goto('/library/mine');
  await page.getByRole('button', { name: 'Add', exact: true }).press('Enter');
  await page.getByRole('menuitem', { name: 'Presentation', exact: true }).press('Enter');
  await canvas(page).waitFor();
  return /artifact\/([^/?]+)/.exec(page.url())?.[1] ?? '';
}

/** In the place of what stands there, which is asked about when somebody has written in it. */
export async function openPptx(
  page: Page,
  bytes: Uint8Array,
  { replaces = false } = {},
): Promise<void> {
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'File' }).click();
  await page.getByRole('menuitem', { name: 'Open a .pptx file' }).click();
  if (replaces) await page.getByRole('dialog').getByRole('button', { name: 'Replace' }).click();
  const file = { name: 'hive.pptx', mimeType: '', buffer: Buffer.from(bytes) };
  await (await choosing).setFiles(file);
  await slides(page).nth(3).waitFor();
}

/** Into the title of the first slide, at its end. */
export async function write(page: Page, text: string): Promise<void> {
  await page.bringToFront();
  await canvas(page).click({ position: { x: 5, y: 5 } });
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.keyboard.press('End');
  await page.keyboard.type(text);
}

export async function exportPptx(page: Page): Promise<Uint8Array> {
  const saving = page.waitForEvent('download');
  await page.getByRole('button', { name: 'File' }).click();
  await page.getByRole('menuitem', { name: 'PowerPoint (.pptx)' }).click();
  const chunks = await (await (await saving).createReadStream()).toArray();
  return new Uint8Array(Buffer.concat(chunks));
}

/** Puts something to work with on the slide, by keyboard or otherwise, and answers its card. */
export async function beginActivity(
  page: Page,
  group: string,
  name: string,
  press = (control: Locator) => control.press('Enter'),
): Promise<Locator> {
  await press(page.getByRole('button', { name: 'Activity', exact: true }));
  await press(page.getByRole('menuitem', { name: group, exact: true }));
  await press(page.getByRole('menuitem', { name, exact: true }));
  return page.getByRole('dialog', { name, exact: true });
}
