import type { TrackHead } from '@dovrane/engines/goals/versions/plans.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { goalFacts, joined } from '#lib/goals/trackTexts.ts';
import type { VersionChange } from '../records.ts';
import { joinGiveLines } from './joinPreview.ts';

/** What somebody has now, and what they would have, each in a line. */
export interface VersionDifference {
  mine: string;
  next: string;
}

/** Null where nothing can be told in a line, or where other changes tell it. */
export function versionDifference(
  t: Translate,
  { goals, heads }: VersionChange,
  locale: string,
): VersionDifference | null {
  if (goals) {
    const [mine, next] = [goals.mine, goals.next].map(({ title, detail, ...goal }) => [
      goals.mine.title !== goals.next.title && title,
      goalFacts({ ...goal, status: 'active' }),
      goals.mine.detail !== goals.next.detail && detail,
    ]);
    return differenceOf(mine, next);
  }
  if (!heads) return null;
  const isRenamed = heads.mine.name !== heads.next.name;
  const [mine, next] = [heads.mine, heads.next].map((head) => [
    isRenamed && head.name,
    ...asksOf(t, head, locale),
  ]);
  return differenceOf(mine, next);
}

type Lines = Parameters<typeof joined>[0];

function differenceOf(mine: Lines = [], next: Lines = []): VersionDifference | null {
  const difference = { mine: joined(mine), next: joined(next) };
  return difference.mine === difference.next ? null : difference;
}

/** Other kinds ask for what their items say. */
const asksOf = (t: Translate, head: TrackHead, locale: string): string[] =>
  ['habit', 'measure', 'train'].includes(head.method)
    ? joinGiveLines(t, { key: '', items: [], ...head }, [], locale)
    : [];
