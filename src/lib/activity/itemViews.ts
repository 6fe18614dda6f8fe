import type { Component } from 'svelte';
import type { MailMessage } from '#lib/mail/records.ts';
import type { ActivityItem } from './records.ts';

/** What has become of a draft; "due" when the service knows more than the page. */
export type DraftNews = 'saved' | 'sent' | 'cancelled' | 'due' | 'discarded';

export interface DraftViewProps {
  item: ActivityItem;
  /** It belongs to the person. */
  canSend: boolean;
  /** The mail that it answers. */
  original: Promise<MailMessage | null> | null;
  zone: string;
  onChanged: (news: DraftNews) => void;
}

/** What shows items of which another area knows more. The page hands it in. */
export interface ItemViews {
  /** A mail that waits for the person's word. */
  draft(): Promise<{ default: Component<DraftViewProps> }>;
}
