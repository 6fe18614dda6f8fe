import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { fetchTexts } from '@dovrane/ui/languages/lookup.ts';
import { beforeAll, expect, test } from 'vitest';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import { paletteSwatches } from '../controls/paletteSwatches.ts';
import { paragraphOf } from './steps/slideSteps.ts';
import { shapeAppearance } from './shapeAppearance.ts';

beforeAll(() => fetchTexts('fr', editorTexts));

test.each<[string, Partial<SceneShape>, object | null]>([
  ['a plain rectangle', {}, { geomPreset: 'rect', corner: 0, rectish: true, fill: null }],
  ['usual round corners', { geom: 'roundRect' }, { corner: 33, rectish: true }],
  ['half round corners', { geom: 'roundRect', adj: [25_000] }, { corner: 50 }],
  ['an old name', { geom: 'oval' }, { geomPreset: 'ellipse', geomEditable: true, rectish: false }],
  ['a connector', { geom: 'bentConnector3' }, { geomEditable: false, rectish: false }],
  ['a form of its own', { geom: 'rect', paths: [] }, { geomEditable: false, rectish: false }],
  [
    'a solid line',
    { line: { dash: 6, w: 19_050, a: 50_000 } },
    { lineDash: -1, lineW: 1.5, lineOpacity: 50 },
  ],
  ['a line of dots', { line: { dash: 2, c: [0, 10, 255] } }, { lineDash: 2, line: '#000aff' }],
  ['a gradient', { grad: { s: [] } }, { fill: null, fillGradient: true }],
  ['a picture', { img: 'a.png' }, null],
])('%s', (_, look, appearance) => {
  const shape = { id: 1, ...look };
  const editor = { scene: { shapes: [shape] }, selectedShape: 0, shapeEffects: () => null };
  const found = shapeAppearance(editor, { shapeLineColor: null, shapeLineWidthPt: null });
  expect(found).toEqual(appearance && expect.objectContaining(appearance));
});

test('steps of one text are told apart by their paragraphs', () => {
  const shape = { id: 7, paras: [[{ t: 'Bees' }], [{ t: 'Ho' }, { t: 'ney' }]] };
  const words = ['7:1', 7, '9:0'].map((spid) =>
    paragraphOf({ spid, id: 1, cls: 0 }, { shapes: [shape] }),
  );
  expect(words).toEqual(['Honey', '', '']);
});

test('each colour of a design is offered once, and only if it is one', () => {
  const palette = { bg: '#FFFFFF', ink: '112233', title: '112233', accents: ['red', 'AA0000'] };
  const swatches = paletteSwatches(palette, editorTranslator('fr'));
  expect(swatches).toEqual([
    { hex: '#ffffff', name: 'Fond' },
    { hex: '#112233', name: 'Texte' },
    { hex: '#aa0000', name: 'Accent 2' },
  ]);
});
