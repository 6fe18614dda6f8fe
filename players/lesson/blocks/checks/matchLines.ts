import type { Matches } from '@dovrane/engines/lessons/checks/matching.ts';

export interface MatchLine {
  /** In pixels, from the upper left corner of what holds both sides. */
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  state: 'idle' | 'correct' | 'wrong';
}

type End = Pick<DOMRect, 'left' | 'top' | 'height'>;

/** From the right edge of a left side. */
export function lineFrom(container: Element, left: number, to: End): Omit<MatchLine, 'state'>[] {
  const origin = container.getBoundingClientRect();
  const from = container.querySelector(`[data-left="${left}"]`)?.getBoundingClientRect();
  if (!from) return [];
  return [
    {
      x1: from.right - origin.left,
      y1: from.top + from.height / 2 - origin.top,
      x2: to.left - origin.left,
      y2: to.top + to.height / 2 - origin.top,
    },
  ];
}

/** To the left edge of what each was joined to, as both stand now. */
export const linesIn = (container: Element, matches: Matches, isSubmitted: boolean): MatchLine[] =>
  [...matches].flatMap(([left, right]) => {
    const to = container.querySelector(`[data-right="${right}"]`)?.getBoundingClientRect();
    const state = !isSubmitted ? 'idle' : left === right ? 'correct' : 'wrong';
    return to ? lineFrom(container, left, to).map((line) => ({ ...line, state })) : [];
  });
