import type { Numbers, TextEngine } from './canvasEngine.ts';

/** What is being chosen while the pointer is held, by letters, words or lines. */
export interface TextDrag {
  mode: 'char' | 'word' | 'line';
  /** What the press has chosen, and stays chosen. */
  anchor: readonly [number, number];
}

type Place = readonly [x: number, y: number];

/** Nothing more can be chosen after four clicks, which choose all. */
export function startTextSelection(
  engine: TextEngine,
  at: Place,
  { clicks, extend }: { clicks: number; extend: boolean },
): TextDrag | null {
  if (clicks >= 4) {
    engine.editorSelectAll();
    return null;
  }
  if (clicks === 3) engine.editorSelectLineAt(...at);
  else if (clicks === 2) engine.editorSelectWordAt(...at);
  else engine.editorClickAt(...at, extend);
  const [start = 0, end = start] = engine.editorSelectionRange();
  if (clicks < 2) {
    // The other end than the one that was just clicked stays.
    const fixed = start === engine.hitTestIndexAt(...at) ? end : start;
    return { mode: 'char', anchor: [fixed, fixed] };
  }
  return { mode: clicks === 3 ? 'line' : 'word', anchor: [start, end] };
}

export function extendTextSelection(engine: TextEngine, { mode, anchor }: TextDrag, at: Place) {
  const place = engine.hitTestIndexAt(...at);
  const bounds: Numbers =
    mode === 'char'
      ? [place, place]
      : mode === 'word'
        ? engine.wordBoundsAt(...at)
        : engine.lineBoundsAt(...at);
  const [start = place, end = place] = bounds;
  engine.editorSetSelection(Math.min(anchor[0], start), Math.max(anchor[1], end));
}
