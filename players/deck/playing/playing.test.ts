import type { AnimationStep, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { expect, test } from 'vitest';
import { canvasPlace } from './canvasPlace.ts';
import { SlideShow } from './slideShow.svelte.ts';
import { slideWords } from './slideWords.ts';

type Slide = Partial<SlideScene> & { steps?: AnimationStep[] };

function deckOf(...slides: Slide[]) {
  return new SnapshotPresentation({
    cx: 1600,
    cy: 900,
    aspect: 9 / 16,
    slides: slides.map(({ steps = [], ...scene }, at) => ({
      scene: { shapes: [], ...scene },
      uid: `u${at}`,
      notes: '',
      anims: steps,
      blocks: [],
    })),
    fonts: [],
    chapters: [],
    vars: [],
    events: [],
    design: null,
  });
}

const enters = (spid: number | string, trig = 0): AnimationStep => ({ spid, id: 10, cls: 0, trig });

test('next ends what moves, then plays what is left, then turns to the next slide', () => {
  let now = 0;
  const show = new SlideShow(deckOf({ steps: [enters(1), enters(2)] }, {}), 0, { now: () => now });
  const seen = () => [1, 2].map((shape) => show.steps.fxFor(shape, now)?.op);
  expect(seen()).toEqual([0, 0]);
  show.next();
  now = 10;
  expect(show.steps.running).toBe(true);
  show.next();
  expect([show.slide, ...seen()]).toEqual([0, 1, 0]);
  show.next();
  now = 5000;
  expect(show.steps.animating(now)).toBe(false);
  expect(show.hasNext).toBe(true);
  show.next();
  expect([show.slide, show.hasNext]).toEqual([1, false]);
  show.previous();
  expect([show.slide, ...seen()]).toEqual([0, 1, 1]);
});

test('steps that wait for nobody begin with their slide, and need no time for those who want calm', () => {
  const deck = deckOf({ steps: [enters(1, 2)] });
  expect(new SlideShow(deck, 0, { now: () => 0 }).steps.running).toBe(true);
  const calm = new SlideShow(deck, 0, { now: () => 0, isCalm: () => true });
  expect(calm.steps.fxFor(1, 0)?.op).toBe(1);
});

test('hidden slides are passed over, and links still reach them', () => {
  const show = new SlideShow(deckOf({ hidden: 1 }, {}, { hidden: 1 }, {}, { hidden: 1 }), 0);
  expect([show.slide, show.hasPrevious]).toEqual([1, false]);
  show.goTo(show.destination({ goto: 'u2' }));
  expect(show.slide).toBe(2);
  expect(show.destination({ jump: 'lastViewed' })).toBe(1);
  expect(show.destination({ goto: 'gone' })).toBeUndefined();
  show.next();
  expect([show.slide, show.hasNext]).toEqual([3, false]);
  show.first();
  expect(show.slide).toBe(1);
  show.last();
  expect(show.slide).toBe(3);
});

test.each([
  ['wide', { width: 2000, height: 900 }, [200, 0, 1600, 900], 1],
  ['high', { width: 800, height: 900, ratio: 4 }, [0, 225, 800, 450], 3],
  ['narrow and low', { width: 600, height: 300, ratio: 2 }, [0, -19, 600, 338], 2],
])('in a %s window a slide is as large as it can be', (_, viewport, place, ratio) => {
  const { left, top, w, h, width } = canvasPlace(viewport, 9 / 16);
  expect([left, top, w, h]).toEqual(place);
  expect(width).toBe(w * ratio);
});

test('a slide says what is seen of it', () => {
  const shapes = [
    { id: 1, paras: [[{ t: 'One ' }, { t: 'title' }], [{ t: '' }]] },
    { id: 2, alt: 'A picture', img: 'a.png' },
    { id: 3, paras: [[{ t: 'Here' }], [{ t: 'Not yet' }]] },
    { id: 4, groups: [9], paras: [[{ t: 'In a group that waits' }]] },
    { id: 5, paras: [[{ t: 'Hidden' }]] },
    { id: 6, paras: [[{ t: 'Taken away by a rule' }]] },
  ];
  const gone = { op: 0, sx: 1, sy: 1, dx: 0, dy: 0 };
  const effects = (name: number | string) => (name === '3:1' || name === 9 ? gone : undefined);
  const words = slideWords({ shapes, hidden_ids: [5] }, effects, [6]);
  expect(words).toEqual(['One title', 'A picture', 'Here']);
});
