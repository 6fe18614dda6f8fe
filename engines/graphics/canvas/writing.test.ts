import { expect, it } from 'vitest';
import type { TextShape } from '../scene/shapes.ts';
import { extendTextSelection, startTextSelection } from './chooseText.ts';
import { LETTER, LINE, writingIn, type MemoryEngine } from './samples/memoryEngine.ts';

function written(engine: MemoryEngine): TextShape {
  const shape = engine.shapeJson('text');
  if (shape?.kind !== 'text') throw new Error('The text is gone.');
  return shape;
}
const bytes = (text: string) => new TextEncoder().encode(text).length;

it('lets letters go on as the text does where they are written', () => {
  const cases: [says: string, written: string, look: object, typed: string, runs: unknown[]][] = [
    ['within', 'né bo|ld', { bold: true }, 'ü', [{ start: 4, end: 10, bold: true }]],
    ['behind', 'né bold|', { bold: true }, '!', [{ start: 4, end: 9, bold: true }]],
    ['before', 'né |bold', { bold: true }, 'é', [{ start: 6, end: 10, bold: true }]],
    ['in place of all', 'né |bold|', { bold: true }, 'x', [{ start: 4, end: 5, bold: true }]],
    ['behind a link', 'né link|', { href: 'a:b' }, '!', [{ start: 4, end: 8, href: 'a:b' }]],
    ['within a link', 'né li|nk', { href: 'a:b' }, 'i', [{ start: 4, end: 9, href: 'a:b' }]],
    ['in place of nothing', 'né |bold|', { bold: true }, '', []],
  ];
  for (const [says, text, look, typed, runs] of cases) {
    const engine = writingIn(text, { spans: [{ start: 4, end: 8, ...look }] });
    engine.editorInsert(typed);
    expect(written(engine).spans ?? [], says).toEqual(runs);
  }
});

it('ends a title with its line', () => {
  const title = { start: 0, end: 5, bold: true, fontSize: 32 };
  const engine = writingIn('Title|', { spans: [title] });
  engine.editorInsert('\n');
  engine.editorInsert('text');
  expect(written(engine).spans).toEqual([{ ...title, end: 6 }]);
});

it('gives looks to what is chosen, and to what is written next', () => {
  const engine = writingIn('one |two| three', { bold: true });
  engine.editorApplyToSelection('italic', 'true');
  engine.editorSetSelection(0, 5);
  engine.editorApplyToSelection('bold', 'false');
  engine.editorApplyToSelection('fontSize', 'large');
  const first = [
    { start: 0, end: 4, bold: false },
    { start: 4, end: 5, bold: false, italic: true },
  ];
  expect(written(engine).spans).toEqual([...first, { start: 5, end: 7, italic: true }]);
  engine.editorApplyToSelection('bold', 'true');
  engine.editorSelectAll();
  engine.editorApplyToSelection('italic', '');
  expect(written(engine)).not.toHaveProperty('spans');

  engine.editorSetSelection(3, 3);
  engine.editorApplyToSelection('underline', 'true');
  engine.editorInsert('é');
  engine.editorInsert('!');
  expect(written(engine).text).toBe('oneé! two three');
  expect(written(engine).spans).toEqual([{ start: 3, end: 6, underline: true }]);
});

it('chooses by letters, words and lines', () => {
  const text = 'déjà vu\nthe end';
  const engine = writingIn(text);
  const chosen = () => {
    const [start = 0, end = 0] = engine.editorSelectionRange();
    return new TextDecoder().decode(new TextEncoder().encode(text).subarray(start, end));
  };
  engine.editorSelectWordAt(2 * LETTER, -LINE / 2);
  expect(chosen()).toBe('déjà');
  engine.editorSelectLineAt(2 * LETTER, LINE / 2);
  expect(chosen()).toBe('the end');
  engine.editorClickAt(3 * LETTER, LINE / 2, false);
  engine.editorClickAt(5 * LETTER, -LINE / 2, true);
  expect(chosen()).toBe('vu\nthe');
  expect(engine.editorCaretRect(), 'at the end that was moved').toEqual([50, -LINE, 0, LINE]);
  expect(engine.editorTextRangeRects(0, bytes(text))).toHaveLength(8);
});

it('goes from line to line and keeps its column', () => {
  const engine = writingIn('a long line\nit\nthird line|');
  const focus = () => engine.editorSelectionRange()[1];
  const steps = [-1, -1, -1, 1, 1, 1, 1] as const;
  const places = steps.map((step) => (engine.editorStepLine(step, false), focus()));
  // Ten letters into the third line; the second one has only two.
  expect(places).toEqual([14, 10, 0, 14, 25, 25, 25]);
  engine.editorStepLine(-1, true);
  engine.editorLineEdge(-1, true);
  expect(engine.editorSelectionRange()).toEqual([12, 25]);
});

it('tells whether letters have a look', () => {
  const engine = writingIn('one |two| three', { spans: [{ start: 4, end: 9, bold: true }] });
  expect(engine.editorHas('bold')).toBe(true);
  engine.editorSelectAll();
  expect(engine.editorHas('bold')).toBe(false);
  engine.editorSetSelection(9, 9);
  expect(engine.editorHas('bold')).toBe(true);
  engine.editorApplyToSelection('bold', 'false');
  expect(engine.editorHas('bold')).toBe(false);
});

it('grows what is chosen by words and lines while the pointer is held', () => {
  const engine = writingIn('one two three\nfour five');
  const at = (column: number, line: number) => [column * LETTER, (line - 0.5) * LINE] as const;
  const cases: [clicks: number, from: [number, number], to: [number, number], chosen: number[]][] =
    [
      [1, [5, 0], [2, 0], [2, 5]],
      [2, [5, 0], [2, 0], [0, 7]],
      [2, [5, 0], [9, 0], [4, 13]],
      [3, [2, 1], [2, 0], [0, 23]],
      [4, [2, 1], [2, 0], [0, 23]],
    ];
  for (const [clicks, from, to, chosen] of cases) {
    const drag = startTextSelection(engine, at(...from), { clicks, extend: false });
    if (drag) extendTextSelection(engine, drag, at(...to));
    expect(engine.editorSelectionRange(), `${clicks} clicks`).toEqual(chosen);
  }
});

it('finds remarks under the pointer, also in a text that is turned', () => {
  const spans = [{ start: 0, end: 3, comment: 'c_1' }];
  const engine = writingIn('one two', { spans, rotation: 180, fontSize: 20 });
  // Its box is estimated at 77 by 24, from 20 above its line.
  expect(engine.commentAt(77 - LETTER, 0)).toBe('c_1');
  expect(engine.commentAt(LETTER, 0)).toBeNull();
});
