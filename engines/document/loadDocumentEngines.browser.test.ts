import { expect, it } from 'vitest';
import { loadDocumentEngines } from './loadDocumentEngines.ts';
import { documentOf } from './samples/documentOf.ts';

it('opens a document in a page', async () => {
  const { CrdtEditor, LayoutEngine, Paginator } = await loadDocumentEngines();
  const document = CrdtEditor.fromDocx(documentOf('<w:p><w:r><w:t>Größe</w:t></w:r></w:p>'));
  expect(document.paragraphText(0)).toBe('Größe');
  expect([new Paginator(900).pageHeight, new LayoutEngine().lineCount()]).toEqual([900, 0]);
});
