import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { RunEnding } from '../events/runEnding.ts';

/** What is left of a turn whose agent stopped without an answer. */
export interface UnfinishedTurn {
  cause?: string | undefined;
  /** How much it had found. */
  gathered?: number | undefined;
  /** The names of the files that it leaves. */
  files?: readonly string[] | undefined;
}

/** Says of an unfinished turn why it ended, and what there is to go on from. */
export function unfinishedTurnText(
  turn: UnfinishedTurn | undefined,
  t: Translate,
): string | undefined {
  if (!turn) return undefined;
  const { gathered = 0, files = [] } = turn;
  const cause = endingCauseText(turn.cause, t);
  return [
    cause ? t('chat.unfinishedTurnBecause', { cause }) : t('chat.unfinishedTurn'),
    gathered > 0 && t('chat.unfinishedTurnGathered', { n: gathered }),
    files.length > 0 && t('chat.unfinishedTurnFiles', { files: files.join(', ') }),
    t('chat.unfinishedTurnAskAgain'),
  ]
    .filter(Boolean)
    .join(' ');
}

/** Why a run ended before its time; undefined for a cause that says nothing to a person. */
export function endingCauseText(cause: string | undefined, t: Translate): string | undefined {
  const known = TOLD_CAUSES.find((told) => told === cause);
  return known && t(`chat.endingCause.${known}`);
}

const TOLD_CAUSES = [
  'time_limit',
  'steps_spent',
  'no_progress',
  'repeated_failure',
  'run_error',
  'llm_stalled',
  'killed',
] as const satisfies readonly RunEnding['ending']['cause'][];
