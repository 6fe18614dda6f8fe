import { parseSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { expect, test } from 'vitest';
import { checkPresentationDeck } from './checkPresentationDeck.ts';
import { packageSource } from './openPresentation.ts';

const packageOf = (manifest: object, files: Record<string, object | string>) =>
  writeZip(
    Object.entries({ 'dovrane-manifest.json': manifest, ...files }).map(([name, file]) => {
      const text = typeof file === 'string' ? file : JSON.stringify(file);
      return { name, content: { bytes: new TextEncoder().encode(text) } };
    }),
  );
const deck = { kind: 'dvp', entry: 'deck.json' };
const placed = { slides: [{ scene: { shapes: [] }, uid: 'a' }], cx: 9, cy: 3 };

test('a package plays, with the pictures that lie in it', async () => {
  const files = { 'deck.json': placed, 'assets/sea.png': 'sea', 'old.png': 'old' };
  const source = packageSource(packageOf(deck, files));
  const { slides, aspect } = parseSnapshot(await source.deckJson());
  expect([slides.map(({ uid }) => uid), aspect]).toEqual([['a'], 1 / 3]);
  const names = ['sea.png', 'old.png', '../old.png', 'gone.png'];
  const found = await Promise.all(names.map((name) => source.assetBytes(name)));
  expect(found.map((bytes) => bytes && new TextDecoder().decode(bytes))).toEqual([
    'sea',
    'old',
    null,
    null,
  ]);
});

test('slides that were laid out as objects are placed, with what lies beside them', async () => {
  const slide = {
    id: 'first',
    objects: [
      { id: 'sea', type: 'image', props: { image: 'assets/sea.png' } },
      { id: 'asks', type: 'true_false', props: { statement: 'Salt?', correct: true } },
      { id: 'star', type: 'icon', props: { icon: 'star' } },
    ],
  };
  const files = { 'presentation.json': { slides: [slide] }, 'assets/sea.png': 'sea' };
  const source = packageSource(packageOf({ kind: 'dvp', entry: 'presentation.json' }, files));
  const [shown] = parseSnapshot(await source.deckJson()).slides;
  expect(shown?.blocks).toMatchObject([{ kind: 'trueFalse', question: 'Salt?' }]);
  expect(shown?.scene.shapes.find(({ name }) => name === 'star')?.paths).toHaveLength(1);
  const [picture = ''] = shown?.scene.shapes.flatMap(({ img }) => img ?? []) ?? [];
  const bytes = await source.assetBytes(picture);
  expect(bytes && new TextDecoder().decode(bytes)).toBe('sea');
});

test.each([
  ['is of another kind', { ...deck, kind: 'learning_flow' }, placed],
  ['names no first file', { kind: 'dvp' }, placed],
  ['lacks its first file', { ...deck, entry: '../deck.json' }, placed],
])('a package that %s is refused', (_, manifest, document) => {
  expect(() => packageSource(packageOf(manifest, { 'deck.json': document }))).toThrow();
});

test('a document gets what it leaves out, and says which slide is none', () => {
  expect(
    checkPresentationDeck({ meta: { by: 'Ada' }, palette_id: 7, slides: 'none', extra: 1 }),
  ).toEqual({
    meta: { by: 'Ada', title: 'Presentation' },
    visual_style: 'corporate',
    canvas: { width: 1920, height: 1080 },
    slides: [],
    extra: 1,
  });
  const second = (slide: unknown) => () =>
    checkPresentationDeck({ slides: [{ objects: [] }, slide] });
  expect(second({ template: 'quote' })).toThrow('Slide 2 is a "quote" descriptor');
  expect(second(null)).toThrow('Slide 2 is neither an expanded slide nor a template descriptor.');
  expect(() => checkPresentationDeck([])).toThrow('Presentation data must be an object.');
});
