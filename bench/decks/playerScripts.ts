import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import type { Browser } from 'playwright';
import { storeAnswer } from '../../e2e/storedFiles.ts';
import { storeThread } from '../../e2e/storedThread.ts';
import { startSignedInService } from '../signedInService.ts';

const BUILD = join(import.meta.dirname, '../../build');

/** The scripts that come with the first deck when another file was read before, in kB; the text engine's count too. */
export async function playerScripts(browser: Browser, deck: Uint8Array): Promise<number> {
  const { address, service, accountId, session, stop } = await startSignedInService(browser);
  const threadId = storeThread(service, accountId, 1);
  storeAnswer(service, accountId, threadId, {
    question: 'Where is it?',
    answer: 'In `notes.txt` or `deck.pptx`.',
    wrote: { 'notes.txt': 'Notes', 'deck.pptx': deck },
  });
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(`${address}/thread/${threadId}`);
  await page.getByRole('button', { name: 'notes.txt' }).first().click();
  await page.getByText('Notes', { exact: true }).waitFor();
  await page.keyboard.press('Escape');
  await page.waitForTimeout(1_000);
  const scripts = new Set<string>();
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (pathname.endsWith('.js')) scripts.add(pathname);
  });
  await page.getByRole('button', { name: 'deck.pptx' }).first().click();
  await page.getByRole('dialog').locator('canvas').first().waitFor();
  await page.waitForTimeout(1_000);
  await context.close();
  await stop();
  return sizeOfScripts(scripts);
}

/** Of scripts of the built client as they are sent, in kB. */
export function sizeOfScripts(paths: Iterable<string>): number {
  const sizes = Array.from(
    paths,
    (path) => brotliCompressSync(readFileSync(join(BUILD, path))).length,
  );
  return sizes.reduce((sum, size) => sum + size, 0) / 1000;
}
