import type { DayItem } from '../channels.ts';
import { isLeft } from '../todayDue.ts';

/** "blank" is the day of somebody who has not begun with anything yet. */
export type DayState = 'blank' | 'open' | 'allDone';

const isDone = ({ when }: DayItem) => when === 'done';

export function dayStateOf(items: readonly DayItem[], hasGoals: boolean): DayState {
  if (items.length === 0 && !hasGoals) return 'blank';
  return items.some(isDone) && !items.some(isLeft) ? 'allDone' : 'open';
}

export interface RingOfDay {
  /** From 0 to 1. */
  ratio: number;
  done: number;
  asked: number;
  full: boolean;
  /** What is left takes so long, as far as anybody knows. */
  minutes: number;
}

export function ringOfDay(items: readonly DayItem[]): RingOfDay {
  const left = items.filter(isLeft);
  const done = items.filter(isDone).length;
  const asked = left.length + done;
  return {
    ratio: asked === 0 ? 0 : done / asked,
    done,
    asked,
    full: asked > 0 && done === asked,
    minutes: Math.ceil(left.reduce((sum, { minutes = 0 }) => sum + minutes, 0)),
  };
}
