import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import type { FlowRow } from '../kinds/flow/flowKind.ts';
import { phrase, type FactText } from './factText.ts';

/** What steps without a tool do, by the kind of their title. */
const TITLES: Readonly<Record<string, { running: PlainTextKey; done: PlainTextKey }>> = {
  thinking: { running: 'chat.thinking', done: 'chat.thought' },
  compaction: { running: 'chat.compacting', done: 'chat.compacted' },
  rereading: { running: 'chat.rereading', done: 'chat.reread' },
  planning: { running: 'chat.planning', done: 'chat.planned' },
  checking: { running: 'chat.checking', done: 'chat.checked' },
  stopping: { running: 'chat.stopping', done: 'chat.stopped' },
};

/** Steps that broke off, and why. */
const INTERRUPTED: Readonly<Record<string, PlainTextKey>> = {
  interrupted: 'chat.interrupted.run',
  model_stalled: 'chat.interrupted.model',
  service_restarted: 'chat.interrupted.service',
};

type TitledStep = Pick<FlowRow, 'titleKind' | 'live' | 'startedAt' | 'completedAt' | 'tokensFreed'>;

/** What a step without a tool does or did; null for a kind that has no text. */
export function stepTitleText(step: TitledStep): FactText | null {
  const { titleKind = '', live, startedAt, completedAt, tokensFreed = 0 } = step;
  const title = Object.hasOwn(TITLES, titleKind) ? TITLES[titleKind] : undefined;
  if (!title) return null;
  if (live) return phrase(title.running);
  if (titleKind === 'thinking' && startedAt !== undefined && completedAt !== undefined) {
    const number = Math.max(0, completedAt - startedAt) / 1000;
    const s = { number, minimumFractionDigits: 1, maximumFractionDigits: 1 };
    return phrase('chat.thoughtFor', { s });
  }
  if (titleKind === 'compaction' && tokensFreed > 0) {
    return phrase('chat.compactedTokens', { n: { number: tokensFreed } });
  }
  return phrase(title.done);
}

export function isStopping(titleKind: string | undefined): boolean {
  return titleKind === 'stopping';
}

/** Why a step broke off; undefined for a step that did not. */
export function interruptionText(titleKind: string | undefined): FactText | undefined {
  const key =
    titleKind !== undefined && Object.hasOwn(INTERRUPTED, titleKind)
      ? INTERRUPTED[titleKind]
      : undefined;
  return key && phrase(key);
}
