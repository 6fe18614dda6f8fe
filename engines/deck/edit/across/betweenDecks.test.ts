import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../../../together/loroInNode.ts';
import { readDeck } from '../../read/readDeck.ts';
import { deckOf, slide } from '../../read/samples/deckOf.ts';
import type { SceneShape, SlideScene } from '../../scene.ts';
import { OpenDeck } from '../openDeck.ts';
import { openSample } from '../samples/openSample.ts';
import { toPptx } from '../save/storeDeck.ts';
import { pasteShapesOf, pasteSlideOf, shapesAsDeck, slideAsDeck } from './betweenDecks.ts';

beforeAll(startTogether);

/** A deck that looks otherwise in everything: red letters on the right, and no places of the same size. */
const OTHER = deckOf({
  size: [12_192_000, 6_858_000],
  slides: [slide('')],
  master:
    '<p:txStyles><p:bodyStyle><a:lvl1pPr marL="99" algn="r"><a:buChar char="#"/><a:defRPr sz="900" b="1"><a:solidFill><a:srgbClr val="FF0000"/></a:solidFill></a:defRPr></a:lvl1pPr></p:bodyStyle></p:txStyles>',
});

/** On a dark ground, with a picture and a chart in a group. */
function openHome() {
  const home = openSample();
  const { deck, scene } = home;
  const accents = ['202830', '00a0ff', 'ff5050', '50ff50', '5050ff', 'ff50ff'];
  const look = { bg: '101820', ink: 'f5f0e6', title: 'ffb000', accents };
  deck.setDesign('night', 'one', { ...look, bodyFont: 'Lora', displayFont: 'Inter' });
  const picture = deck.addImage(3, 900, 900, 90_000, 90_000, 'dot.png', new Uint8Array([1, 2, 3]));
  const chart = scene(3).shapes.findIndex((shape) => shape.chart);
  deck.groupShapes(3, [picture, chart]);
  deck.addShape(1, 0, 0, 900_000, 900_000, 'ellipse', '');
  return home;
}

/** All that one sees. Names and numbers are others. */
const seen = (shapes: readonly SceneShape[] = []) =>
  shapes.map((shape) => ({
    ...shape,
    id: 0,
    name: '',
    awaits: undefined,
    groups: shape.groups?.length,
    img: shape.img && 'a picture',
    cell: shape.cell && { ...shape.cell, table: 0 },
  }));
const behind = ({ bg, bggrad, backdrop, anims }: SlideScene) => [
  bg,
  bggrad,
  seen(backdrop),
  anims?.length,
];

test.each([
  ['places with text, and a form', 1],
  ['a table', 2],
  ['a group with a picture and a chart', 3],
])('%s: copied into another deck, exported and opened again, all is as it was', (_, from) => {
  const { deck, scene } = openHome();
  const isNumber = ({ paras }: SceneShape) => paras?.[0]?.[0]?.t === `${from + 1}`;
  const chosen = scene(from).shapes.flatMap((shape, at) => (isNumber(shape) ? [] : at));
  const shapes = chosen.flatMap((at) => scene(from).shapes[at] ?? []);
  using copied = new OpenDeck(shapesAsDeck(deck, from, chosen));
  using other = new OpenDeck(OTHER);
  const [key = ''] = other.now.slides().map((one) => one.key);
  other.history.step();
  expect(pasteShapesOf(copied, other, key)).not.toEqual([]);
  using opened = new OpenDeck(toPptx(other, 'en'));
  const now = opened.scene(key)?.shapes ?? [];
  expect(seen(now)).toEqual(seen(shapes));
  for (const { img } of now) {
    if (img) expect([...(opened.deck.media().get(img) ?? [])]).toEqual([1, 2, 3]);
  }
  other.history.undo();
  expect([other.scene(key)?.shapes, other.history.canUndo()]).toEqual([[], false]);
});

test('a slide comes with its ground, its notes and its steps', () => {
  const { deck, keys, scene } = openHome();
  const [, beds = ''] = keys();
  using copied = new OpenDeck(slideAsDeck(deck, beds));
  using other = new OpenDeck(OTHER);
  const [first = ''] = other.now.slides().map((one) => one.key);
  other.history.step();
  pasteSlideOf(copied, other, first);
  const { slides } = readDeck(toPptx(other, 'en'));
  const now = slides[1]?.scene ?? { shapes: [] };
  expect([slides.length, slides[1]?.name, slides[1]?.notes]).toEqual([2, 'Beds', 'Show the plan']);
  expect(seen([...(now.backdrop ?? []), ...now.shapes])).toEqual(seen(scene(1).shapes));
  expect(behind(now)).toEqual(behind(scene(1)));
  other.history.undo();
  expect(other.now.slides()).toHaveLength(1);
});

test('a slide stands in the middle of a larger one', () => {
  const shape =
    '<p:sp><p:nvSpPr><p:cNvPr id="2" name=""/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr><a:xfrm><a:off x="10" y="20"/><a:ext cx="30" cy="40"/></a:xfrm></p:spPr></p:sp>';
  const sized = (width: number) =>
    new OpenDeck(deckOf({ size: [width, 500], slides: [slide(shape)] }));
  using from = sized(1000);
  using copied = new OpenDeck(slideAsDeck(from, '256'));
  const places = [1000, 1600, 800].map((width) => {
    using to = sized(width);
    const { x, y } = to.scene(pasteSlideOf(copied, to, '256'))?.shapes[0] ?? {};
    return [x, y];
  });
  expect(places).toEqual([
    [10, 20],
    [310, 20],
    [10, 20],
  ]);
});
