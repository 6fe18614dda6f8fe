import { expect, it } from 'vitest';
import { reflowAffordances, reflowGeometry } from './accordion.ts';
import { drawnObjects } from './drawnObjects.ts';
import { readSlide } from './readSlide.ts';

function objectsOf(objects: unknown[]) {
  const canvas = { w: 1920, h: 1080 };
  return readSlide({ objects }, { index: 0, canvas, tell: () => {} }).objects;
}

const item = (index: number, y: number, isOpen: boolean) => [
  { id: `frame${index}`, type: 'shape', y, h: isOpen ? 300 : 60, reflow: tag(index, 'frame') },
  { id: `title${index}`, type: 'text', y: y + 10, h: 40, reflow: tag(index, 'header') },
  {
    id: `sign${index}`,
    type: 'text',
    y: y + 10,
    h: 40,
    reflow: { ...tag(index, 'header'), affordance: { open: '–', closed: '+' } },
  },
  { id: `panel${index}`, type: 'panel', y: y + 80, h: 220, reflow: tag(index, 'panel') },
];
const tag = (index: number, role: string) => ({ group: 'a', index, role });
const accordion = objectsOf([
  ...item(0, 100, true),
  ...item(1, 420, false),
  ...item(2, 500, false),
]);

it('opens an item of an accordion in the place of the one that was', () => {
  const isOpen = (id: string) => id === 'panel1';
  expect(Object.fromEntries(reflowGeometry(accordion, isOpen))).toMatchObject({
    frame0: { y: 100, h: 60 },
    frame1: { y: 180, h: 300 },
    title1: { y: 190, h: 40 },
    panel1: { y: 260, h: 220 },
    frame2: { y: 500, h: 60 },
  });
  expect(Object.fromEntries(reflowAffordances(accordion, isOpen))).toEqual({
    sign0: '+',
    sign1: '–',
    sign2: '+',
  });
});

it('leaves an accordion as it was drawn when none of its items is open', () => {
  const places = reflowGeometry(accordion, () => false);
  for (const { id, type, y, h } of accordion) {
    if (type !== 'panel') expect(places.get(id), id).toEqual({ y, h });
  }
  expect(reflowGeometry(objectsOf(item(0, 100, true)), () => true).size).toBe(0);
});

it('draws by depth, the ground first, and what is clipped only through its shape', () => {
  const clip = (id: string, targetId: string) => ({ id, type: 'clip_shape', props: { targetId } });
  const objects = objectsOf([
    { id: 'front', type: 'text', z: 2 },
    { id: 'photo', type: 'image' },
    { id: 'ground', type: 'background', z: 9 },
    clip('round', 'photo'),
    clip('itself', 'itself'),
    { id: 'panel', type: 'panel', props: { children: [clip('inside', 'panel')] } },
  ]);
  expect(drawnObjects(objects).map(({ id }) => id)).toEqual([
    'ground',
    'round',
    'itself',
    'panel',
    'front',
  ]);
});
