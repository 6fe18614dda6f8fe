import type { ActivityItem } from './records.ts';

/** A mail that was written for the person, and waits for their word. */
export const isPendingDraft = ({
  kind,
  payload: { sentAt, supersededAt },
}: Pick<ActivityItem, 'kind' | 'payload'>): boolean =>
  kind === 'mail_draft' && !isFilled(sentAt) && !isFilled(supersededAt);

const isFilled = (value: unknown) => typeof value === 'string' && value !== '';
