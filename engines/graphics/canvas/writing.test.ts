import { expect, it } from 'vitest';
import type { TextShape } from '../scene/shapes.ts';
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

it('finds remarks under the pointer, also in a text that is turned', () => {
  const spans = [{ start: 0, end: 3, comment: 'c_1' }];
  const engine = writingIn('one two', { spans, rotation: 180, fontSize: 20 });
  // Its box is estimated at 77 by 24, from 20 above its line.
  expect(engine.commentAt(77 - LETTER, 0)).toBe('c_1');
  expect(engine.commentAt(LETTER, 0)).toBeNull();
});
