import { toolStateFor, type ToolState } from '@dovrane/ui';
import type { OpCard } from './opCard.ts';
import { factTextIn } from '../sentences/factText.ts';
import { toolErrorNote, toolFactsNote } from '../sentences/toolNotes.ts';
import { toolLabelText, toolVerb, type StepState } from '../sentences/toolWords.ts';

/** What the line of a call says beside what the call is about. */
export interface CallWords {
  state: ToolState;
  verb: string;
  /** What came of it, on the same line. */
  meta: string | undefined;
  /** What went wrong. */
  note: string | undefined;
}

const VERB_STATES: Readonly<Record<OpCard['status'], StepState>> = {
  action: 'running',
  result: 'done',
  error: 'error',
  trace: 'error',
};

export function callWords(toolName: string, card: OpCard, locale: string): CallWords {
  const { status, facts, errorMessage, notRun } = card;
  const hint = 'pendingHint' in card ? card.pendingHint : undefined;
  // The verbs of a tool would say that something was done.
  const verb = notRun ? toolLabelText(toolName) : toolVerb(toolName, VERB_STATES[status]).verb;
  return {
    state: toolStateFor(status),
    verb: factTextIn(locale, verb),
    meta: toolFactsNote(toolName, facts, locale) || undefined,
    note: hint ?? toolErrorNote(errorMessage),
  };
}
