import type { FlowRow } from '../kinds/flow/flowKind.ts';
import { joined, literal, phrase } from './factText.ts';
import type { StepFact } from './stepFact.ts';
import { stepTitleText } from './stepTitles.ts';
import type { StepState } from './toolWords.ts';

/** What became of summarising the conversation. */
export interface Compaction {
  /** The stored text is still that of a summary that is being written. */
  unfinished?: boolean;
  fold?: MemoryFold;
}

/** The size of the conversation in the agent's memory, in tokens. */
export interface MemoryFold {
  before: number;
  after: number;
}

export function compactionFact(
  row: FlowRow,
  state: StepState,
  { unfinished = false, fold }: Compaction = {},
): StepFact {
  const interrupted = state === 'done' && unfinished;
  const share = fold ? foldPercent(fold) : 0;
  const told = state === 'done' && !interrupted;
  return {
    glyph: 'memory',
    family: 'autre',
    verb:
      state === 'error'
        ? phrase('chat.compactFailed')
        : interrupted
          ? phrase('chat.compactInterrupted')
          : (stepTitleText(row) ?? literal(row.text)),
    state,
    note: joined([
      told && share > 0 ? phrase('chat.facts.foldShare', { pct: Math.round(share) }) : undefined,
      row.facts?.messageSummarised ? phrase('chat.facts.messageSummarised') : undefined,
    ]),
  };
}

/** How much of the conversation the summary replaced. */
export function foldPercent({ before, after }: MemoryFold): number {
  return before > 0 ? Math.min(100, Math.max(0, (1 - after / before) * 100)) : 0;
}
