import '@dovrane/ui/styles.css';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { createRawSnippet } from 'svelte';
import DocumentViewer from './DocumentViewer.svelte';
import PagedSheets from './PagedSheets.svelte';
import { sheetWidthFor, zoomedWidth } from './pdf/pageZoom.ts';
import { PdfPages } from './pdf/PdfPages.ts';
import { pdfFirstPage } from './pdf/pdfFirstPage.ts';
import type { StageControls } from './stageControls.ts';

/** Pages of US letter size; the first one says "Hello" and leads to the last one and to the web. */
function samplePdf(count: number): Uint8Array<ArrayBuffer> {
  const pages = Array.from({ length: count }, (_, page) => 10 + page * 2);
  const words = (text: string) => `BT /F1 24 Tf 72 700 Td (${text}) Tj ET`;
  const objects = new Map([
    [1, '<< /Type /Catalog /Pages 2 0 R >>'],
    [2, `<< /Type /Pages /Count ${count} /Kids [${pages.map((id) => `${id} 0 R`).join(' ')}] >>`],
    [3, '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>'],
    [
      4,
      `<< /Type /Annot /Subtype /Link /Rect [72 600 200 640] /Border [0 0 0] /Dest [${pages.at(-1)} 0 R /Fit] >>`,
    ],
    [
      5,
      '<< /Type /Annot /Subtype /Link /Rect [72 500 200 540] /Border [0 0 0] /A << /S /URI /URI (https://example.org/) >> >>',
    ],
  ]);
  for (const [page, id] of pages.entries()) {
    const text = words(`Hello page ${page + 1}`);
    const links = page === 0 ? '/Annots [4 0 R 5 0 R]' : '';
    objects.set(
      id,
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 612 792] ${links} /Contents ${id + 1} 0 R /Resources << /Font << /F1 3 0 R >> >> >>`,
    );
    objects.set(id + 1, `<< /Length ${text.length} >>\nstream\n${text}\nendstream`);
  }
  const body = [...objects].map(([id, text]) => `${id} 0 obj\n${text}\nendobj`).join('\n');
  return new TextEncoder().encode(`%PDF-1.7\n${body}\ntrailer << /Root 1 0 R >>\n%%EOF`);
}

const style = document.createElement('style');
style.textContent = '.low { width: 640px; height: 400px }';
document.head.append(style);

test('a PDF is read page by page: its words are there, its links lead on', async () => {
  const src = URL.createObjectURL(new Blob([samplePdf(12)], { type: 'application/pdf' }));
  const onControls = vi.fn<(controls: StageControls | null) => void>();
  const screen = await render(DocumentViewer, {
    src,
    label: 'a.pdf',
    onControls,
    class: 'low',
  });
  await expect.element(screen.getByText('Hello page 1', { exact: true })).toBeInTheDocument();
  const controls = () => onControls.mock.lastCall?.[0];
  expect(controls()?.position).toEqual({ n: 1, total: 12, unit: 'page' });
  // Only what is near is drawn.
  expect(screen.getByText('Hello page 9').query()).toBeNull();

  // Links come after the words.
  await expect.element(screen.getByRole('link').nth(1)).toBeInTheDocument();
  const [within, outside] = screen.getByRole('link').elements();
  expect(outside?.getAttribute('target')).toBe('_blank');
  expect(outside?.getAttribute('rel')).toContain('noopener');
  (within as HTMLElement).click();
  await expect.element(screen.getByText('Hello page 12')).toBeInTheDocument();
  await vi.waitFor(() => expect(controls()?.position?.n).toBe(12));
  expect(controls()?.secondary[1]?.disabled).toBe(true);

  controls()?.tools[3]?.onclick();
  await vi.waitFor(() => expect(controls()?.tools[3]?.checked).toBe(true));
  await screen.unmount();
  expect(onControls).toHaveBeenLastCalledWith(null);
});

test('what cannot be shown is handed over', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = URL.createObjectURL(new Blob(['no PDF']));
  const screen = await render(DocumentViewer, { src: broken, label: 'a.pdf' });
  await expect.element(screen.getByRole('alert')).toBeInTheDocument();
  expect(warned).toHaveBeenCalled();
  warned.mockRestore();

  await screen.rerender({ src: '/nowhere/a.zip', label: 'a.zip' });
  await expect.element(screen.getByRole('link').first()).toHaveAttribute('download', 'a.zip');
  const long = URL.createObjectURL(new Blob(['x'.repeat(1_000_001)]));
  await screen.rerender({ src: long, label: 'a.txt' });
  await expect.element(screen.getByRole('link').first()).toHaveAttribute('download', 'a.txt');
});

test('pages are as wide as there is room, or as was chosen', () => {
  const first = { width: 612, height: 792 };
  const room = { width: 800, height: 600 };
  expect(sheetWidthFor('width', 0, room, first)).toBe(800);
  expect(sheetWidthFor('page', 0, room, first)).toBeCloseTo(463.6, 1);
  expect(zoomedWidth(800, 0.15, first)).toBeCloseTo(920);
  expect([zoomedWidth(150, -0.15, first), zoomedWidth(2440, 0.15, first)]).toEqual([153, 2448]);
});

test('the first page makes a small picture, and a closed document no pages', async () => {
  const picture = new Image();
  picture.src = (await pdfFirstPage(samplePdf(1))) ?? '';
  await picture.decode();
  expect([picture.naturalWidth, picture.naturalHeight]).toEqual([360, 466]);
  const pages = new PdfPages();
  const opening = pages.open(samplePdf(1));
  pages.destroy();
  expect(await opening).toEqual([]);
});

test('a document that is being written ends in an empty page, a broken one in a notice', async () => {
  const sheet = createRawSnippet(() => ({ render: () => '<i></i>' }));
  const props = { items: [], sheet, label: 'Pages', failedText: 'It broke off.' };
  const screen = await render(PagedSheets, { ...props, phase: 'writing' });
  const column = screen.getByRole('region', { name: 'Pages' });
  await expect.element(column).toHaveAttribute('aria-busy', 'true');
  const empty = column.element().querySelector('[data-placeholder]')?.getBoundingClientRect();
  expect((empty?.width ?? 0) / (empty?.height ?? 1)).toBeCloseTo(210 / 297, 2);
  await screen.rerender({ ...props, phase: 'failed' });
  await expect.element(screen.getByRole('alert')).toHaveTextContent('It broke off.');
});
