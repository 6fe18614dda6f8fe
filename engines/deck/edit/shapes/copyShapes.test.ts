import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../../../together/loroInNode.ts';
import { deckOf, slide } from '../../read/samples/deckOf.ts';
import { OpenDeck } from '../openDeck.ts';
import { openSample } from '../samples/openSample.ts';
import { toPptx } from '../save/storeDeck.ts';
import { copyShapes } from './copyShapes.ts';

beforeAll(startTogether);

const frame = (x: number, y: number, w: number, h: number, within = '') =>
  `<a:xfrm><a:off x="${x}" y="${y}"/><a:ext cx="${w}" cy="${h}"/>${within}</a:xfrm>`;
const shape = (id: number, x: number) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name=""/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>${frame(x, 0, 10, 10)}</p:spPr></p:sp>`;
const group = (id: number, inside: string, place = '') =>
  `<p:grpSp><p:nvGrpSpPr><p:cNvPr id="${id}" name=""/><p:cNvGrpSpPr/><p:nvPr/></p:nvGrpSpPr><p:grpSpPr>${place}</p:grpSpPr>${inside}</p:grpSp>`;

/** Drawn ten times as large as it says, with a group of two within. */
const LARGE = frame(100, 100, 500, 100, '<a:chOff x="0" y="0"/><a:chExt cx="50" cy="10"/>');

test('what a file says twice, for newer programs too, moves in both forms', () => {
  const both = `<mc:AlternateContent><mc:Choice Requires="p14">${shape(2, 7)}</mc:Choice><mc:Fallback>${shape(2, 7)}</mc:Fallback></mc:AlternateContent>`;
  using deck = new OpenDeck(deckOf({ slides: [slide(both)] }));
  deck.refresh('256');
  copyShapes(deck, { slide: 0, shapes: [0] }, 0, [100, 0]);
  expect(deck.scene('256')?.shapes.map(({ x }) => x)).toEqual([7, 107]);
  expect(
    [...(deck.now.root('256')?.all() ?? [])].filter((one) => one.get('x') === '107'),
  ).toHaveLength(2);
});

test.each([
  ['a whole group, with the one within', [0, 1, 2], [2, 2, 1]],
  ['the group within', [0, 1], [1, 1]],
  ['one shape out of it', [1], [0]],
])('%s stays as it was seen', (_, chosen, depths) => {
  const shapes = group(8, group(9, shape(2, 0) + shape(3, 20)) + shape(4, 40), LARGE);
  using deck = new OpenDeck(deckOf({ slides: [slide(shapes), slide('')] }));
  const [from = '', to = ''] = deck.now.slides().map(({ key }) => key);
  const seen = (key: string, all: readonly number[]) =>
    all.map((at) => {
      const { x, y, w, h } = deck.scene(key)?.shapes[at] ?? {};
      return [x, y, w, h];
    });
  const before = seen(from, chosen);
  const copies = copyShapes(deck, { slide: 0, shapes: chosen }, 1);
  expect(seen(to, copies)).toEqual(before);
  expect(deck.scene(to)?.shapes.map(({ groups = [] }) => groups.length)).toEqual(depths);
  // Once more on the same slide, aside.
  const aside = copyShapes(deck, { slide: 0, shapes: chosen }, 0, [5, -5]);
  expect(seen(from, aside)).toEqual(
    before.map(([x = 0, y = 0, ...size]) => [x + 5, y - 5, ...size]),
  );
});

test('a table is copied with its words, in which one goes on writing', () => {
  const { deck, keys, texts, runOf } = openSample();
  const [, , plants = ''] = keys();
  const words = texts(2);
  deck.duplicateSlideByKey(plants);
  // The last one is the number of the slide.
  expect(texts(3).slice(0, -1)).toEqual(words.slice(0, -1));
  copyShapes(deck, { slide: 2, shapes: [words.indexOf('Kale')] }, 0);
  expect(deck.insertText(0, runOf(0, 'Kale'), 4, ' and mint')).toBe(true);
  expect(texts(0).slice(-4)).toEqual(['*Plant*', '*Bed*', 'Kale and mint', '1']);
});

test('an object of another program keeps its picture, which old files have beside the slide', () => {
  const object = `<p:graphicFrame><p:nvGraphicFramePr><p:cNvPr id="6" name=""/><p:nvPr/></p:nvGraphicFramePr><p:xfrm><a:off x="1" y="2"/><a:ext cx="3" cy="4"/></p:xfrm><a:graphic><a:graphicData><p:oleObj spid="_s1" name="Sheet"/></a:graphicData></a:graphic></p:graphicFrame>`;
  const files = {
    'photo.png': 'png',
    'old.vml': '<o:xml xmlns:o="urn:o"><o:s id="_s1"><o:imagedata relid="photo"/></o:s></o:xml>',
    '_rels/old.vml.rels':
      '<Relationships><Relationship Id="photo" Type="image" Target="photo.png"/></Relationships>',
  };
  const links = { old: ['vmlDrawing', 'old.vml'] } as const;
  using deck = new OpenDeck(deckOf({ slides: [slide(object), slide('')], files, links }));
  deck.refresh('256');
  copyShapes(deck, { slide: 0, shapes: [0] }, 1);
  using saved = new OpenDeck(toPptx(deck, 'en'));
  expect(saved.scene('257')?.shapes).toMatchObject([{ x: 1, y: 2, w: 3, h: 4, img: 'photo.png' }]);
});
