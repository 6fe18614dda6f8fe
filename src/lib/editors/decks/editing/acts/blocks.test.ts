import { expect, test } from 'vitest';
import { blocksBySlide } from './blocks.ts';
import { dropZoneOf, imageHotspotOf, likertOf, quizOf, scenarioOf } from './blockSettings.ts';

test.each([
  [
    'a quiz',
    quizOf({
      title: 'A\u001Fb',
      poolSize: -2,
      questions: [
        { question: 'Q\u001E?', points: 2.7, options: [{ text: 'x\u001C', correct: 1 }] },
        { points: -3 },
      ],
    }),
    {
      title: 'Ab',
      role: 'none',
      poolSize: 0,
      questions: [
        { question: 'Q?', points: 2, options: [{ text: 'x', correct: true }] },
        { points: -3 },
      ],
    },
  ],
  [
    'a scenario',
    scenarioOf({ scored: 1, scenes: [{ id: 's', choices: [{ text: 'go', points: -1 }] }] }),
    { scored: true, scenes: [{ id: 's', choices: [{ text: 'go', points: 0 }] }] },
  ],
  [
    'a scale',
    likertOf({
      scaleMin: 'none',
      scaleMax: 4.6,
      statements: [{}, { correctValue: '' }, { correctValue: '2.6' }, { correctValue: 'many' }],
    }),
    {
      scaleMax: 5,
      statements: ['', '0', '3', ''].map((correctValue) => ({ correctValue })),
    },
  ],
  [
    'a picture',
    imageHotspotOf({
      points: -1,
      spots: [{ x: 1500, y: 2.4, radius: -1, correct: true, feedback: 'a\r\nb ' }],
    }),
    {
      points: 0,
      spots: [{ x: 1000, y: 2, radius: 0 }],
      options: [{ correct: true, feedback: 'a b' }],
    },
  ],
  [
    'a drop zone',
    dropZoneOf({ acceptPayloads: ['', 'p'], borderRadius: -4 }),
    { acceptPayloads: ['p'], variant: 'outline', borderRadius: 0 },
  ],
])('%s is kept as it can be played', (_, kept, expected) => {
  expect(kept).toMatchObject(expected);
});

test('blocks are told slide by slide, without those of no slide', () => {
  const block = (id: string, link: string) => ({ id, link, kind: 'mcq', question: 'Q', points: 1 });
  const links = ['b/2', 'gone/2', 'noSlide', 'a/3', 'b/4'];
  const slides = blocksBySlide(
    [...links.map((link, at) => block(`q${at}`, link)), block('', 'a/5')],
    (uid) => ['a', 'b'].indexOf(uid),
  );
  const told = (id: string) => ({ id, kind: 'mcq', question: 'Q' });
  expect(slides).toEqual([
    { slide: 0, objects: [told('q3')] },
    { slide: 1, objects: [told('q0'), told('q4')] },
  ]);
});
