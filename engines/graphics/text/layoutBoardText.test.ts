import { expect, test } from 'vitest';
import type { FaceData } from './faceData.ts';
import { layoutBoardText } from './layoutBoardText.ts';
import { measureTextLines } from './measureLines.ts';
import { textStyleRuns, type BoardText } from './styleRuns.ts';

/** Every letter is half an em wide; "f" and "i" join, "A" and "V" stand closer. */
const FACE: FaceData = {
  unitsPerEm: 1000,
  ascender: 800,
  descender: -200,
  advances: [500],
  cmap: [
    [0x41, 26, 1],
    [0x61, 26, 27],
  ],
  kern: [[{ format: 1, coverage: [1], pairs: [[22, -100]] }]],
  gsub: {
    lookups: { 0: { type: 4, subtables: [[32, 60, 1, 35]] } },
    order: [0],
    sets: {},
  },
};

const text = (text: string, more: Partial<BoardText> = {}): BoardText => ({
  text,
  fontSize: 10,
  fontFamily: 'Inter',
  ...more,
});
const layout = (shape: BoardText, faceOf: Parameters<typeof layoutBoardText>[2] = () => FACE) =>
  layoutBoardText(shape, 'Space Grotesk', faceOf);

test.each<[string, BoardText, ReturnType<typeof layout>]>([
  [
    'without a width',
    text('one two\n\nthree'),
    { lines: ['one two', '', 'three'], starts: [0, 8, 9], state: 'plain' },
  ],
  [
    'wrapped, with an empty paragraph',
    text('one two\n\nthree four', { wrapWidth: 30 }),
    { lines: ['one ', 'two', '', 'three ', 'four'], starts: [0, 4, 8, 9, 15], state: 'measured' },
  ],
  [
    'with a word that is too long',
    text('a wonderful day', { wrapWidth: 30 }),
    { lines: ['a ', 'wonderful ', 'day'], starts: [0, 2, 12], state: 'measured' },
  ],
  [
    'with something raised',
    text('one two', { wrapWidth: 20, spans: [{ start: 0, end: 1, script: 'sub' }] }),
    { lines: ['one two'], starts: [0], state: 'unmeasured' },
  ],
])('a text %s has its lines', (_, shape, expected) => {
  expect(layout(shape)).toEqual(expected);
});

test('colours behind letters reach as far as these', () => {
  const colour = { bg: '#fff' };
  const spans = [
    { start: 2, end: 6, ...colour },
    { start: 6, end: 9, ...colour, bold: true },
  ];
  const wrapped = layout(text('é ab cd', { wrapWidth: 25, spans }));
  expect(wrapped.lines).toEqual(['é ab ', 'cd']);
  const ground = { colour: '#fff', lineWidth: 20 };
  expect(wrapped.grounds).toEqual([
    { ...ground, line: 0, left: 5, width: 15 },
    { ...ground, line: 1, left: 0, width: 10, lineWidth: 10 },
  ]);
  expect(layout(text('é ab cd', { spans }))).toMatchObject({
    state: 'plain',
    grounds: [{ left: 5, width: 30 }],
  });
});

test('a text waits for a face, unless another one does not exist', () => {
  const shape = text('one two', {
    wrapWidth: 20,
    spans: [{ start: 0, end: 3, fontFamily: 'Lora' }],
  });
  expect(layout(shape, () => 'pending').state).toBe('pending');
  const onlyOne = layout(shape, ({ family }) => (family === 'Lora' ? 'pending' : undefined));
  expect(onlyOne).toEqual({ lines: ['one two'], starts: [0], state: 'unmeasured' });
});

test('runs follow the bytes of their spans, the later one over the earlier', () => {
  const shape = text('é😀 ab', {
    fontFamily: ' ',
    spans: [
      { start: 0, end: 2, bold: true },
      { start: 2, end: 6, bold: true, fontSize: 10 },
      { start: 7, end: 9, fontFamily: 'Lora', italic: true },
      { start: 8, end: 9, italic: false },
    ],
  });
  const base = { family: 'Space Grotesk', weight: 500, italic: false, fontSize: 10 };
  expect(textStyleRuns(shape, 'Space Grotesk')).toEqual({
    ok: true,
    runs: [
      { ...base, start: 0, end: 3, weight: 700 },
      { ...base, start: 3, end: 4 },
      { ...base, start: 4, end: 5, family: 'Lora', italic: true },
      { ...base, start: 5, end: 6, family: 'Lora' },
    ],
  });
  // Within the smiling face, which takes the bytes 2 to 5.
  const within = textStyleRuns(text('é😀 ab', { spans: [{ start: 4, end: 9, bold: true }] }), '');
  expect(within).toMatchObject({ runs: [{ start: 0, end: 6, weight: 500 }] });
});

test('widths know pairs and ligatures within a run, and letter spacing for each letter', () => {
  const run = { family: 'Inter', weight: 500, italic: false, fontSize: 10, face: FACE } as const;
  const widthOf = (text: string, cut = text.length, letterSpacing = 0) => {
    const runs = [
      { ...run, start: 0, end: cut },
      { ...run, start: cut, end: text.length },
    ];
    return measureTextLines(text, runs, 10, { letterSpacing }).width;
  };
  expect(widthOf('AV')).toBe(9);
  expect(widthOf('AV', 1)).toBe(10);
  expect(widthOf('fi')).toBe(5);
  expect(widthOf('fi', 1)).toBe(10);
  expect(widthOf('fi', 2, 3)).toBe(11);
  expect(widthOf('ab ')).toBe(widthOf('ab'));

  const long = 'a wonderful day';
  const lines = measureTextLines(long, [{ ...run, start: 0, end: long.length }], 20, {
    wrapWidth: 30,
  });
  expect(lines).toMatchObject({ pitch: 24, top: -8, bottom: 2 * 24 + 2, width: 45 });
  expect(lines.overflows).toEqual([
    { start: 2, end: 11, word: 'wonderful', width: 45, overrun: 15 },
  ]);
});
