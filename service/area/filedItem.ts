import type { ActivityKind } from '#lib/activity/records.ts';

/** What a person finds in their inbox. Pages get the way to its conversation from `source`. */
export interface FiledItem {
  kind: ActivityKind;
  title: string;
  summary?: string;
  /** What pages read of this kind of item. */
  payload?: Readonly<Record<string, unknown>>;
  /** Where it comes from. */
  source?: { runId?: string; threadId?: string; scheduleId?: string };
}
