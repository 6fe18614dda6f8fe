import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { OfficePackage } from '../../office/officePackage.ts';
import { readWorkbookAndProperties } from '../../sheets/readWorkbook.ts';
import { readDeck } from '../read/readDeck.ts';
import type { SceneShape } from '../scene.ts';
import { newDeck } from './newDeck.ts';
import type { NewPoint, NewSlide } from './newSlide.ts';

const point = (text: string, level = 0, href?: string): NewPoint => ({
  words: [{ text, ...(href !== undefined && { href }) }],
  level,
});
const row = (...cells: string[]) => cells.map((text) => [{ text }]);
const deckOf = (...slides: NewSlide[]) =>
  newDeck({ title: 'Tides & co', language: 'en-GB', slides });
const wordsOf = ({ paras = [] }: SceneShape) =>
  paras.map((runs) => runs.map(({ t }) => t).join(''));

it('reads as it was written', () => {
  const picture = readFileSync(join(import.meta.dirname, '../../../static/apple-touch-icon.png'));
  const bytes = deckOf(
    {
      kind: 'title',
      title: 'Tides <now>',
      points: [point('For class 8b')],
      notes: 'Wait.\nBegin.',
    },
    {
      kind: 'content',
      title: 'Overview',
      points: [
        point('The sea', 0, '#3'),
        point('Read on', 0, 'https://example.org/?q=a b&c'),
        point('Nowhere', 0, '#9'),
        point('A program', 0, 'file:///setup.exe'),
      ],
    },
    {
      kind: 'content',
      title: 'It rises and falls',
      steps: true,
      points: [point('It rises'), point('By metres', 1), point('It falls')],
      shows: {
        kind: 'chart',
        form: 'columns',
        categories: ['Venice', 'Saint-Malo'],
        series: [{ name: 'Metres', values: [1, 12.5] }],
      },
    },
    {
      kind: 'content',
      title: 'Where',
      shows: { kind: 'table', rows: [row('Place', 'Metres'), row('Venice', '1')] },
    },
    {
      kind: 'content',
      title: 'Seen',
      shows: {
        kind: 'picture',
        bytes: picture,
        type: 'png',
        width: 200,
        height: 100,
        alt: 'A "wave"',
      },
    },
  );
  const { slides, unreadable, media } = readDeck(bytes);
  expect(unreadable).toEqual([]);
  expect(slides.map(({ name }) => name)).toEqual([
    'Tides <now>',
    'Overview',
    'It rises and falls',
    'Where',
    'Seen',
  ]);
  expect(slides[0]?.notes).toBe('Wait.\nBegin.');

  const [first, overview, sea, where, seen] = slides.map(({ scene }) => scene);
  expect(first?.shapes.map(wordsOf)).toEqual([['Tides <now>'], ['For class 8b']]);
  const links = overview?.shapes[1]?.paras?.map(([run]) => run?.link);
  expect(links).toEqual([
    { goto: slides[2]?.key },
    { url: 'https://example.org/?q=a%20b&c' },
    undefined,
    undefined,
  ]);
  // What stands below a point comes with it.
  expect(sea?.anims?.map(({ spid, trig }) => [spid, trig])).toEqual([
    ['3:0', 0],
    ['3:1', 2],
    ['3:2', 0],
  ]);
  const chart = sea?.shapes.find((shape) => shape.chart)?.chart;
  expect(chart).toMatchObject({
    kind: 'bar',
    title: 'Metres',
    cats: ['Venice', 'Saint-Malo'],
    series: [{ vals: [1, 12.5] }],
  });
  const cells = where?.shapes.filter(({ cell }) => cell) ?? [];
  expect(cells.map(wordsOf)).toEqual([['Place'], ['Metres'], ['Venice'], ['1']]);
  const shown = seen?.shapes.find(({ img }) => img);
  expect(shown?.alt).toBe('A "wave"');
  expect((shown?.w ?? 0) / (shown?.h ?? 1)).toBeCloseTo(2);
  expect(media.get(shown?.img ?? '')).toEqual(new Uint8Array(picture));

  // People change a chart by its workbook.
  const values = new OfficePackage(bytes).bytes('ppt/embeddings/chart3.xlsx');
  const [sheet] = values ? readWorkbookAndProperties(values).sheets : [];
  expect(sheet?.cells.get('B3')?.value).toBe('12.5');
});

it('leaves nothing that leads to a missing part', () => {
  const file = new OfficePackage(deckOf({ kind: 'section', title: 'One', notes: 'Say it' }));
  const broken = ['', ...file.names].flatMap((part) =>
    file.relationships(part).filter(({ external, target }) => !external && !file.has(target)),
  );
  expect(broken).toEqual([]);
});

it('makes letters smaller where there is much to say', () => {
  const much = Array.from({ length: 20 }, (_, at) => point(`${at} ${'many words '.repeat(12)}`));
  const rows = Array.from({ length: 15 }, () => row('a '.repeat(60), 'b '.repeat(60)));
  const { slides } = readDeck(
    deckOf(
      { kind: 'content', title: 'Long', points: much },
      { kind: 'content', title: 'Long', shows: { kind: 'table', rows } },
    ),
  );
  const [text, table] = slides.map(({ scene }) => scene.shapes);
  expect(text?.[1]?.fscale).toBeLessThan(60_000);
  const ends = (table ?? []).flatMap(({ cell, y = 0, h = 0 }) => (cell ? y + h : []));
  expect(Math.max(...ends)).toBeLessThan(6_291_072);
});
