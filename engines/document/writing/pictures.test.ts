import { beforeAll, expect, it } from 'vitest';
import { OfficePackage } from '../../office/officePackage.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { PictureRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, run, writeIn, xmlIn } from '../samples/writeIn.ts';

beforeAll(startTogether);

/** One red point. */
const bytes = Uint8Array.from(
  atob(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg==',
  ),
  (letter) => letter.charCodeAt(0),
);
const picture = { bytes, kind: 'png', width: 2000, height: 1000, alt: 'A "red" point' };

it('puts one into a cell, and proposes one where changes are tracked', () => {
  const cell = `<w:tc>${paragraph(run('Cell'))}</w:tc>`;
  const { document } = writeIn(
    documentOf(`${paragraph(run('Text'))}<w:tbl><w:tr>${cell}${cell}</w:tr></w:tbl>${paragraph()}`),
  );
  const date = '2026-01-02T03:04:05Z';
  document.insertPicture({ block: 0, cell: null }, 4, picture, date);
  document.insertPicture({ block: 1, cell: { row: 0, col: 1 } }, 4, picture);
  const saved = document.toDocx('');
  expect(xmlIn(saved)).toMatch(/<w:ins w:author="Ada"[^>]*><w:r><w:drawing/);
  expect([...CrdtEditor.fromDocx(saved).pictures()]).toHaveLength(2);
  expect(document.resolveAllRevisions(false)).toBe(1);
  expect(JSON.parse(document.paragraphImagesJson(0))).toEqual([]);
});

it('puts a picture into the text and into the saved file, and takes it back', () => {
  const { document, history } = writeIn(documentOf(paragraph(run('Before after'))));
  const shown = (one: CrdtEditor): PictureRecord[] => JSON.parse(one.paragraphImagesJson(0));
  document.insertPicture({ block: 0, cell: null }, 7, picture);
  const [own] = shown(document);
  expect(own).toMatchObject({ off: 7, alt: 'A "red" point', float: 'inline' });
  // It fits between the margins.
  expect((own?.w ?? 0) / (own?.h ?? 1)).toBeCloseTo(2, 1);
  expect(own?.w).toBeLessThan(700);
  expect(document.picture(own?.media ?? '')).toEqual(bytes);

  const file = document.toDocx('');
  const saved = CrdtEditor.fromDocx(file);
  const [stored] = shown(saved);
  expect(stored).toMatchObject({ off: 7, w: own?.w, h: own?.h });
  expect(saved.picture(stored?.media ?? '')).toEqual(bytes);
  expect(new OfficePackage(file).contentType(stored?.media ?? '')).toBe('image/png');

  history.undo();
  expect(shown(document)).toEqual([]);
  history.redo();
  expect(shown(document)).toEqual([own]);
  expect(document.deletePicture({ block: 0, cell: null }, 7)).toBe(true);
  expect([shown(document), document.paragraphText(0)]).toEqual([[], 'Before after']);
});
