import '@dovrane/ui/styles.css';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import DocumentEditor from './DocumentEditor.svelte';

beforeAll(() => speak('en'));

const low = document.createElement('style');
low.textContent = `.low { width: 500px; height: 400px } .narrow { width: 280px; height: 400px }
  .wide { width: 950px; height: 400px } .beside { width: 660px; height: 400px }`;
document.head.append(low);

const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`;
const styles =
  '<w:style w:type="paragraph" w:styleId="H"><w:name w:val="heading 1"/><w:pPr><w:outlineLvl w:val="0"/></w:pPr></w:style>';

test('a document opens at the heading that was asked for, page by page', async () => {
  const lines = Array.from({ length: 200 }, (_, at) => p(`Line ${at}`)).join('');
  const heading = p('Further on', '<w:pStyle w:val="H"/>');
  const bytes = documentOf(lines + heading + lines, { styles });
  const onPages = vi.fn<(shown: { page: number; count: number }) => void>();
  await render(DocumentEditor, {
    bytes,
    onPages,
    openAt: { heading: 'Further on', below: 40 },
    class: 'low',
  });
  const region = page.getByRole('region', { name: 'Pages of the document' });
  await expect.poll(() => region.element().scrollTop).toBeGreaterThan(800);
  await expect.poll(() => onPages.mock.lastCall?.[0].page).toBeGreaterThan(2);
  // Only sheets in sight are drawn.
  const drawn = () => region.element().querySelectorAll('canvas').length;
  const count = onPages.mock.lastCall?.[0].count ?? 0;
  expect(count).toBeGreaterThan(6);
  await expect.poll(drawn).toBeLessThan(count);
});

test('letters stay as large when something opens beside a page, and its margins give way', async () => {
  await page.viewport(1000, 800);
  const bytes = documentOf(p('Text').repeat(200));
  const { rerender } = await render(DocumentEditor, { bytes, keepsSize: true, class: 'wide' });
  const region = page.getByRole('region', { name: 'Pages of the document' });
  const sheet = () => region.element().querySelector('[data-sheet]')?.getBoundingClientRect();
  await expect.poll(() => sheet()?.width).toBe(816);
  await rerender({ class: 'beside' });
  await expect.poll(() => region.element().clientWidth).toBeLessThan(700);
  expect(sheet()?.width).toBe(816);
  // As much of both.
  const { left, right } = region.element().getBoundingClientRect();
  const away = () => [left - (sheet()?.left ?? 0), (sheet()?.right ?? 0) - right];
  await expect.poll(() => (away()[0] ?? 0) - (away()[1] ?? 0)).toBeCloseTo(0, -1.3);
  await page.viewport(414, 896);
});

test('a package of our own opens with its changes', async () => {
  await loadTogether();
  const document = CrdtEditor.fromDocx(documentOf(p('Draft')));
  document.startWriting(startWriting);
  document.insertText(0, 5, ' two');
  const files = {
    'dovrane-manifest.json': new TextEncoder().encode('{"kind":"document","entry":"text"}'),
    text: (await document.toDvo()) ?? new Uint8Array(),
  };
  const bytes = writeZip(
    Object.entries(files).map(([name, content]) => ({ name, content: { bytes: content } })),
  );
  await render(DocumentEditor, { bytes, format: 'dvo', class: 'low' });
  await expect.element(page.getByRole('region')).toHaveTextContent('Draft two');
});

test('what is no document is said to be none, once', async () => {
  const onFailed = vi.fn();
  await render(DocumentEditor, { bytes: new Uint8Array(100), onFailed });
  await expect.element(page.getByRole('alert')).toBeVisible();
  expect(onFailed).toHaveBeenCalledOnce();
});

test('what is shown stays open until something newer takes its place', async () => {
  const text = (words: string) => documentOf(p(words), { styles });
  const { rerender } = await render(DocumentEditor, { bytes: text('Older'), class: 'low' });
  const shown = () => page.getByRole('region').element().textContent;
  await expect.poll(shown).toContain('Older');
  const steps: string[] = [];
  const { fromDocx } = CrdtEditor;
  vi.spyOn(CrdtEditor.prototype, 'free').mockImplementation(() => void steps.push('close'));
  vi.spyOn(CrdtEditor, 'fromDocx').mockImplementation((bytes) => {
    steps.push('open');
    return fromDocx(bytes);
  });
  await rerender({ bytes: text('Newer') });
  await expect.poll(shown).toContain('Newer');
  expect(steps).toEqual(['open', 'close']);
  vi.restoreAllMocks();
});

test('a notice in place of a block covers none of the text below it', async () => {
  const cell = `<w:tc>${p('')}</w:tc>`;
  const table = `<w:tbl><w:tr>${cell.repeat(64)}</w:tr></w:tbl>`;
  const after = '<w:p><w:hyperlink w:anchor="x"><w:r><w:t>Below</w:t></w:r></w:hyperlink></w:p>';
  await render(DocumentEditor, { bytes: documentOf(table + after), class: 'narrow' });
  const edges = () => {
    const notice = document.querySelector('.narrow .papier.absolute')?.getBoundingClientRect();
    const link = document.querySelector('.narrow a')?.getBoundingClientRect();
    return notice && link ? link.top - notice.bottom : -1000;
  };
  await expect.poll(edges).toBeGreaterThan(-1);
});
