import PptxGenJS from 'pptxgenjs';
import { expect, it } from 'vitest';
import { shapeForm } from './draw/forms/shapeForm.ts';
import { readDeck } from './read/readDeck.ts';
import type { SceneShape } from './scene.ts';

// Agents and scripts write most decks with one library. What it writes is found again.

const INCH = 914_400;
const CHARTS = ['bar', 'line', 'pie', 'doughnut', 'area', 'radar', 'scatter'] as const;
const wordsOf = ({ paras = [] }: SceneShape) =>
  paras.map((runs) => runs.map(({ t }) => t).join(''));
const placeOf = ({ x = 0, y = 0, w = 0, h = 0 }: SceneShape) => [x, y, w, h].map((at) => at / INCH);

async function written(write: (deck: PptxGenJS) => void) {
  const deck = new PptxGenJS();
  write(deck);
  const bytes = await deck.write({ outputType: 'uint8array' });
  return readDeck(bytes instanceof Uint8Array ? bytes : new Uint8Array());
}

it('finds every form at its place, with its words', async () => {
  // "custGeom" is drawn from points, which a script gives.
  const names = Object.values(new PptxGenJS().ShapeType).filter((name) => !name.startsWith('cust'));
  const { size, slides } = await written((deck) => {
    deck.layout = 'LAYOUT_WIDE';
    const slide = deck.addSlide();
    for (const [at, name] of names.entries()) {
      const place = { x: (at % 16) / 2, y: Math.floor(at / 16) / 2, w: 0.5, h: 0.25 };
      slide.addText(name, { shape: name, ...place, line: { color: '336699' } });
    }
  });
  expect(names.length).toBeGreaterThan(170);
  expect(size.map((side) => side / INCH)).toEqual([expect.closeTo(13.333), 7.5]);
  const shapes = slides[0]?.scene.shapes ?? [];
  expect(shapes.map((shape) => [wordsOf(shape), ...placeOf(shape)])).toEqual(
    names.map((name, at) => [[name], (at % 16) / 2, Math.floor(at / 16) / 2, 0.5, 0.25]),
  );
  const box = { x: 0, y: 0, w: 200, h: 100 };
  const outlines = shapes.map((shape) => JSON.stringify(shapeForm(shape, box).paths));
  // Some forms have two names, and a few names are misspelt: these are drawn as boxes.
  expect(new Set(outlines).size).toBeGreaterThan(0.95 * names.length);
  expect(outlines.filter((outline) => /"c":\[\]|null/.test(outline))).toEqual([]);
});

it('finds tables, charts, pictures, lists, links and notes', async () => {
  const { slides, media } = await written((deck) => {
    const slide = deck.addSlide();
    slide.background = { color: 'FFEECC' };
    const words = [
      { text: 'One', options: { bullet: true, bold: true } },
      { text: 'Two', options: { bullet: { type: 'number' as const }, color: 'AA0000' } },
    ];
    slide.addText(words, { x: 0, y: 0, w: 3, h: 1 });
    slide.addText('Again', { x: 3, y: 0, w: 3, h: 1, hyperlink: { slide: 2 } });
    const rows = [
      [{ text: 'Tides', options: { colspan: 2 } }],
      [{ text: 'Venice' }, { text: '1 m' }],
    ];
    slide.addTable(rows, { x: 1, y: 2, w: 4, rowH: [0.5, 0.5] });
    slide.addNotes('Wait.\nGo on.');

    const second = deck.addSlide();
    const drawing = btoa('<svg xmlns="http://www.w3.org/2000/svg"/>');
    const data = `image/svg+xml;base64,${drawing}`;
    second.addImage({ data, x: 1, y: 1, w: 2, h: 1, altText: 'The sea' });
    for (const kind of CHARTS) {
      const series = [{ name: 'Metres', labels: ['Low', 'High'], values: [1, 2.5] }];
      const both = kind === 'scatter' ? [{ name: 'X', values: [3, 4] }, ...series] : series;
      second.addChart(kind, both, { x: 5, y: 1, w: 3, h: 2 });
    }
  });
  const [first, second] = slides;
  expect(first).toMatchObject({ notes: 'Wait.\nGo on.', scene: { bg: [255, 238, 204] } });
  const [list, link, ...cells] = first?.scene.shapes ?? [];
  expect(list).toMatchObject({
    lk: [1, 2],
    bul: ['•', '1.'],
    paras: [[{ t: 'One', b: 1 }], [{ t: 'Two', c: expect.stringMatching(/^aa0000$/i) }]],
  });
  expect(link?.link).toEqual({ goto: second?.key });
  expect(cells.map((cell) => [...wordsOf(cell), ...placeOf(cell), cell.cell?.columns])).toEqual([
    ['Tides', 1, 2, 4, 0.5, 2],
    ['Venice', 1, 2.5, 2, 0.5, 1],
    ['1 m', 3, 2.5, 2, 0.5, 1],
  ]);

  const [picture, ...charts] = second?.scene.shapes ?? [];
  expect(picture).toMatchObject({ alt: 'The sea', x: INCH, w: 2 * INCH });
  // Not the sign beside it, which says that a picture is missing.
  expect(new TextDecoder().decode(media.get(picture?.img ?? ''))).toContain('<svg');
  expect(charts.map(({ chart }) => chart?.kind)).toEqual(CHARTS);
  for (const { chart } of charts) expect(chart?.series.at(-1)?.vals).toEqual([1, 2.5]);
});
