import { mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright';
import { buildPage, openPage } from '../builtPage.ts';
import { OfficePackage } from '../../engines/office/officePackage.ts';
import { publicFiles } from '../office/publicFiles.ts';
import type { compare, firstSlide, frames } from './page.ts';

declare global {
  /** What `page.ts` offers in the page. */
  var decks: { compare: typeof compare; firstSlide: typeof firstSlide; frames: typeof frames };
}

export interface DeckFolder {
  path: string;
  files: { name: string; bytes: Uint8Array }[];
  /** A page that reads and draws what lies in the folder. */
  openPage(): Promise<Page>;
  remove(): void;
}

/** The public decks in a folder of their own. */
export async function openDeckFolder(browser: Browser): Promise<DeckFolder> {
  const built = await buildPage(join(import.meta.dirname, 'page.ts'), 'decks');
  const path = mkdtempSync(join(tmpdir(), 'dovrane-decks-'));
  symlinkSync(join(import.meta.dirname, '../../static/slides/fonts'), join(path, 'fonts'));
  const files = publicFiles()
    .filter(({ name, bytes }) => name.endsWith('.pptx') && isWhole(bytes))
    .map(({ bytes }, order) => ({ name: `${order}.pptx`, bytes }));
  for (const { name, bytes } of files) writeFileSync(join(path, name), bytes);
  return {
    path,
    files,
    async openPage() {
      const page = await openPage(browser, built);
      await page.route('http://files/**', (route) =>
        route.fulfill({
          path: join(path, new URL(route.request().url()).pathname),
          headers: { 'access-control-allow-origin': '*' },
        }),
      );
      return page;
    },
    remove: () => rmSync(path, { recursive: true }),
  };
}

/** Some files end in the middle. */
function isWhole(bytes: Uint8Array): boolean {
  try {
    return new OfficePackage(bytes).names.length > 0;
  } catch {
    return false;
  }
}
