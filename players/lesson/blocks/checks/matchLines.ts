import type { Matches } from '@dovrane/engines/lessons/checks/matching.ts';

export interface MatchLine {
  /** In pixels, from the upper left corner of what holds both sides. */
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  state: 'idle' | 'correct' | 'wrong';
}

/** From the right edge of each left side to the left edge of what it was joined to, as both stand now. */
export function linesIn(container: Element, matches: Matches, isSubmitted: boolean): MatchLine[] {
  const origin = container.getBoundingClientRect();
  return [...matches].flatMap(([left, right]): MatchLine[] => {
    const from = container.querySelector(`[data-left="${left}"]`)?.getBoundingClientRect();
    const to = container.querySelector(`[data-right="${right}"]`)?.getBoundingClientRect();
    if (!from || !to) return [];
    return [
      {
        x1: from.right - origin.left,
        y1: from.top + from.height / 2 - origin.top,
        x2: to.left - origin.left,
        y2: to.top + to.height / 2 - origin.top,
        state: !isSubmitted ? 'idle' : left === right ? 'correct' : 'wrong',
      },
    ];
  });
}
