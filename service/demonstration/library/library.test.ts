import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { personAt, startTestService } from '../../testService.ts';
import { LIBRARY_WORDS } from './words.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  running = await startTestService({ moreFiles: 120 });
});
afterAll(() => running.stop());

it.each(SUPPORTED_LOCALES)(
  'fills a new library in %s with files that say something',
  async (locale) => {
    const { account, token } = running.service.accounts.signIn(`${locale}@example.org`, locale);
    const ada = personAt(running.address, `dovrane_session=${token}`, account.id);
    const list = async (q: string) =>
      Object(await ada.json('GET', `/v1/library-artifacts?total=true&limit=3&orderBy=recent&${q}`));
    const { total, counts, artifacts } = await list('');
    expect([total, Object.keys(counts.folders).length]).toEqual([130, 5]);
    expect(Object.keys(counts.kinds).toSorted()).toEqual([
      'audio',
      'document',
      'html',
      'image',
      'model3d',
      'video',
    ]);
    const { letter, table, checklist, poster } = LIBRARY_WORDS[locale].party;
    expect(artifacts.map(({ title }: { title: string }) => title)).toEqual([
      letter.title,
      table.title,
      poster.title,
    ]);
    // Each of its kind is read: the Word file, the workbook and the PDF.
    for (const [title, words] of [
      [letter.title, letter.text.split('\n')[0]],
      [table.title, table.rows[5]?.[0]],
      [checklist.title, checklist.points[0]],
    ]) {
      await vi.waitFor(async () => {
        const found = await list(`q=${encodeURIComponent(words ?? '')}`);
        expect(found.artifacts[0]?.title).toBe(title);
      });
    }
  },
);
