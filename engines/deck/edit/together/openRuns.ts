import type { DeckWriter } from '../writer.ts';

/** The node with the runs of agents that are writing, by their stamps: editors hold still until they have landed. */
const RUNS = 'runs~';

/** Answers the stamp of a run that begins now. A run that never ended, or a clock that is wrong, holds nobody up. */
export function openRun({ changes }: DeckWriter, now: number): number {
  changes.edit('runs', [], () => changes.set(RUNS, `${now}`, now));
  return now;
}

/** Answers its record. */
export function closeRun({ changes }: DeckWriter, stamp: number, time: string): string {
  const known = changes.get(RUNS)[`${stamp}`] !== undefined;
  if (known) changes.edit('runs', [], () => changes.set(RUNS, `${stamp}`, undefined));
  return known ? `${stamp} ${time}` : '';
}

export const openRuns = ({ changes }: DeckWriter): { t: number }[] =>
  Object.values(changes.get(RUNS)).flatMap((t) => (typeof t === 'number' ? [{ t }] : []));
