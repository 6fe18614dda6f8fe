import { labelOrNull } from '#lib/core/labels.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { given, numberAt, textAt, type Payload } from '#lib/bridge/runEvents/payload.ts';
import { cleanText, visibleTextOf } from '#lib/bridge/runEvents/visibleText.ts';
import type french from '../texts/fr/chain.ts';
import { skillLabel } from './skills.ts';

/** The name under which an event is stored; live events may still come under an older one. */
export function canonicalEventType(eventType: string): string {
  return eventType === 'run.stop_requested' ? 'stop.requested' : eventType;
}

/** How far a step has come: "in progress"; a status without a text says itself. */
export function stepStatusLabel(status: string, t: Translate): string {
  const known = STATUSES.get(status);
  return known ? t(`runChain.status.${known}`) : status;
}

const STATUSES = new Map<string, keyof (typeof french)['runChain']['status']>([
  ['running', 'running'],
  ['in_progress', 'running'],
  ['done', 'done'],
  ['completed', 'done'],
  ['failed', 'failed'],
  ['error', 'failed'],
  ['pending', 'pending'],
  ['queued', 'pending'],
  ['skipped', 'skipped'],
  ['not_run', 'skipped'],
  ['denied', 'skipped'],
  ['stopped', 'stopped'],
  ['canceled', 'stopped'],
]);

/** The service's own words for an event, as a line of text. */
export function eventTextOf(text: string | null | undefined): string {
  return cleanText(visibleTextOf(text ?? ''));
}

/** The title of a step of a plan; the skill stands in where only an id was given. */
export function planNodeTitle(title: string, skillId: string | undefined, t: Translate): string {
  return labelOrNull(title.trim()) ?? (skillId ? skillLabel(skillId, t) : title);
}

/** What an event tells of its step beside its name and its status. */
export function stepExtras(payload: Payload) {
  return given({
    titleKind: textAt(payload, 'titleKind'),
    tokensFreed: numberAt(payload, 'tokensFreed'),
    startedAt: numberAt(payload, 'startedAt'),
    completedAt: numberAt(payload, 'completedAt'),
  });
}
