import { expect, test } from 'vitest';
import type { SceneShape, SlideScene } from '../scene.ts';
import { parseSnapshot } from './deckSnapshot.ts';
import { deckSnapshotOf } from './deckSnapshotOf.ts';
import { slideInteractiveObjects } from './slideInteractiveObjects.ts';

const scene = (...shapes: SceneShape[]): SlideScene => ({ shapes });

const DECK = {
  slideSize: () => [0, 0] as const,
  slideCount: () => 3,
  slideJson: (slide: number) => (slide === 1 ? '{"shapes":' : JSON.stringify(scene())),
  slideUid: (slide: number) => `s${slide}`,
  slideNotes: (slide: number) => `notes ${slide}`,
  usedFonts: () => 'none',
  elearningObjectsJson: () => '',
  elearningVarsJson: () => '[{"name":"x"}]',
  elearningEventsFullJson: () => '{}',
  chaptersJson: () => '',
  currentDesignId: () => 'b',
  designsJson: () => '[{"id":"a","accents":["111111"]},{"id":"b","accents":[],"title":"222222"}]',
};

test('a snapshot leaves out what cannot be read, and keeps the rest in order', () => {
  const snapshot = deckSnapshotOf(DECK);
  expect(snapshot).toMatchObject({ cx: 12_192_000, cy: 6_858_000, aspect: 0.5625 });
  expect(snapshot.slides.map(({ uid, notes }) => [uid, notes])).toEqual([
    ['s0', 'notes 0'],
    ['s2', 'notes 2'],
  ]);
  expect(snapshot).toMatchObject({ fonts: [], vars: [{ name: 'x' }], events: [], chapters: [] });
  expect(snapshot.design).toEqual({ accent: '#222222', bodyFont: '', displayFont: '' });
  expect(parseSnapshot(JSON.stringify(snapshot))).toEqual(snapshot);
});

test.each([['no json'], ['{}'], ['{"slides":[{"objects":[]}]}']])('%s is no deck', (json) => {
  expect(() => parseSnapshot(json)).toThrow();
});

test('blocks stand where the shapes of their slide are', () => {
  const objects = [
    {
      id: 'own',
      link: 'u1/7',
      kind: 'quiz',
      question: 'Why?',
      options: [{ text: ' ' }, { text: 'So' }],
    },
    { id: 'other', link: 'u2/7', kind: 'quiz' },
    { id: 'everywhere', link: 7, kind: 'trueFalse', statement: 'It is.', correct: 0 },
    { id: 'placeless', link: 'u1/8', kind: 'quiz' },
    { id: 'meter', link: 'u1/7', kind: 'gauge', max: 0, content: 'Far' },
  ];
  const shapes = scene({ id: 7, x: 1, y: 2, w: 3 }, { id: 8 });
  const blocks = slideInteractiveObjects(JSON.stringify(objects), shapes, 'u1');
  expect(blocks.map(({ id }) => id)).toEqual(['own', 'everywhere', 'meter']);
  const [own, everywhere, meter] = blocks;
  expect(own).toMatchObject({ x: 1, y: 2, w: 3, h: 0, question: 'Why?', data: objects[0] });
  expect(own?.options).toEqual([{ text: 'So', correct: false, feedback: '' }]);
  expect(everywhere?.question).toBe('It is.');
  expect(everywhere?.options.map(({ correct }) => correct)).toEqual([false, true]);
  expect(meter).toMatchObject({ label: 'Far', gauge: { style: 'bar', max: 100, showValue: true } });
});
