import { expect, it } from 'vitest';
import { createFontLoader } from '../fonts/fontLoader.ts';
import { svgSheet } from './canvas/svgSheet.ts';
import { loadDocumentEngines } from './loadDocumentEngines.ts';
import { PageRenderer } from './pages/pageRenderer.ts';
import { documentOf } from './samples/documentOf.ts';

it('opens a document in a page', async () => {
  const { CrdtEditor, LayoutEngine, Paginator } = await loadDocumentEngines();
  const document = CrdtEditor.fromDocx(documentOf('<w:p><w:r><w:t>Größe</w:t></w:r></w:p>'));
  expect(document.paragraphText(0)).toBe('Größe');
  expect([new Paginator(900).pageHeight, new LayoutEngine().lineCount()]).toEqual([900, 0]);
});

it('prints letters that no file has as letters, in the fonts that the screen shows them in', async () => {
  const { CrdtEditor, LayoutEngine, Paginator } = await loadDocumentEngines();
  globalThis.__DV_FONT_BASE = '/slides';
  const engine = new LayoutEngine();
  await createFontLoader(LayoutEngine).loadFallbackFont(engine);
  const font = '<w:rPr><w:rFonts w:ascii="Times New Roman"/></w:rPr>';
  const text = 'Solar 太阳能。すべて';
  const document = CrdtEditor.fromDocx(
    documentOf(`<w:p><w:r>${font}<w:t>${text}</w:t></w:r></w:p>`),
  );
  const renderer = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
  renderer.relayout();
  const sheet = svgSheet(600, 800);
  renderer.paintOn(sheet, 0);
  expect(sheet.element.textContent).toBe(text);
  const [, han] = sheet.element.querySelectorAll('text');
  expect([han?.getAttribute('font-family'), han?.getAttribute('lang')]).toEqual([
    '"Times New Roman", serif',
    'ja',
  ]);
});
