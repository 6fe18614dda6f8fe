import type { ActivityItem } from '../records.ts';
import { mailMoves } from './activityItemReaders.ts';

const GESTURES = ['undo', 'exception'] as const;
/** Puts filed mails back, or keeps those of a sender where they come in. */
export type MailGesture = (typeof GESTURES)[number];

/** What its owner can do about mails that an agent has filed away, of what the service offers. */
export function mailGestures(
  item: Pick<ActivityItem, 'kind' | 'payload' | 'owner'>,
  capabilities: readonly string[],
): readonly MailGesture[] {
  if (item.owner?.self !== true || !mailMoves(item)) return [];
  const offered = GESTURES.filter((gesture) => capabilities.includes(gesture));
  return isMovedBack(item) ? offered.filter((gesture) => gesture !== 'undo') : offered;
}

export const isMovedBack = ({ payload: { undoneAt } }: Pick<ActivityItem, 'payload'>): boolean =>
  typeof undoneAt === 'string' && undoneAt !== '';
