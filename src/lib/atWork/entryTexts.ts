import { payloadOf, recordAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { FeedWording } from '#lib/runs/feedContext.ts';
import type { AgentLogEntry } from './agentLog.ts';

/** What an agent told, as a person reads it. */
export function entryText(entry: AgentLogEntry, wording: FeedWording): string {
  const payload = payloadOf(entry);
  const tool = textAt(payload, 'toolName');
  // Many steps bring the name of their tool as their words.
  if (entry.message && entry.message !== tool) return entry.message;
  return (
    wording.eventSentence(entry.eventType, payload) ??
    (tool && wording.callSentence(tool, recordAt(payload, 'toolArgs'))) ??
    textAt(payload, 'content') ??
    // Names that nobody has words for are at least written as some.
    wording.toolLabel(entry.eventType)
  );
}

const LEVELS = ['L1', 'L2', 'L3', 'exception', 'info'] as const;

export function levelText(level: string, t: Translate): string {
  const known = LEVELS.find((one) => one === level);
  return known ? t(`monitor.level.${known}`) : level;
}
