import { expect, it } from 'vitest';
import { drawPlay, judgeDragDrop, pointsFor, sampleItems } from './dragDropPlay.ts';
import { readSlide } from './readSlide.ts';

const letters = ['a', 'b', 'c', 'd', 'e'];
const items = letters.map((id) => ({ id, text: id.toUpperCase() }));

function playOf(props: object) {
  const canvas = { w: 1920, h: 1080 };
  const objects = [{ type: 'drag_drop', props: { items, ...props } }];
  const [object] = readSlide({ objects }, { index: 0, canvas, tell: () => {} }).objects;
  if (object?.type !== 'drag_drop') throw new Error('It was not read.');
  return drawPlay(object.props);
}

const categories = [
  { id: 'left', acceptIds: ['a', 'b'] },
  { id: 'right', acceptIds: ['c', 'd'] },
];
const dropZones = ['a', 'b'].map((acceptId) => ({
  id: `zone-${acceptId}`,
  acceptId,
  x: 0,
  y: 0,
  w: 9,
  h: 9,
}));

it.each<[props: object, answer: object, points: number, expected: object]>([
  [
    { categories },
    { places: { a: 'left', b: 'left', c: 'right', d: 'left' } },
    2,
    {
      correct: 3,
      total: 4,
      right: false,
      points: 2,
      learnerResponse: 'a.left[,]b.left[,]c.right[,]d.left',
      correctResponse: 'a.left[,]b.left[,]c.right[,]d.right',
    },
  ],
  [
    { variant: 'order', correctOrder: letters },
    { order: ['a', 'b', 'd', 'e', 'c'] },
    1,
    { correct: 2, total: 5, points: 0, learnerResponse: 'a[,]b[,]d[,]e[,]c' },
  ],
  [
    { variant: 'order', correctOrder: letters },
    { order: ['a', 'b', 'c', 'e', 'd'] },
    1,
    { correct: 3, points: 1 },
  ],
  [
    { variant: 'place_on_image', dropZones },
    { places: { a: 'zone-a', b: 'zone-b' } },
    3,
    { right: true, points: 3, correctResponse: 'a.zone-a[,]b.zone-b' },
  ],
  [{ categories: [] }, {}, 3, { total: 0, right: true, points: 0 }],
])('judges %j', (props, answer, points, expected) => {
  const result = judgeDragDrop(playOf(props), { places: {}, order: letters, ...answer });
  expect({ ...result, points: pointsFor(result, points) }).toMatchObject(expected);
});

it('plays with some of the items, in their order, and asks for no others', () => {
  for (let round = 0; round < 50; round += 1) {
    const drawn = sampleItems(letters, 3, (letter) => letter === 'e');
    expect(drawn).toHaveLength(3);
    expect(drawn).toContain('e');
    expect(drawn).toEqual(drawn.toSorted());
  }
  const {
    items: drawn,
    categories: kept,
    correctOrder,
  } = playOf({
    sampleN: 1,
    categories,
    correctOrder: letters,
  });
  expect(correctOrder).toEqual(drawn.map(({ id }) => id));
  expect(kept.flatMap(({ acceptIds }) => acceptIds).length).toBeLessThanOrEqual(1);
  expect(playOf({ items: [...items, ...items] }).items).toEqual(items);
  expect([sampleItems(letters, 0), sampleItems(letters, Number.NaN)]).toEqual([letters, letters]);
  expect(sampleItems(undefined, 3)).toEqual([]);
});
