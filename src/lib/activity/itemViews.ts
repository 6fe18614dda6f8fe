import type { Component } from 'svelte';
import type { MailMessage } from '#lib/mail/records.ts';
import type { ActivityItem } from './records.ts';

export interface DraftViewProps {
  item: ActivityItem;
  /** It belongs to the person. */
  canSend: boolean;
  /** The mail that it answers. */
  original: Promise<MailMessage | null> | null;
  zone: string;
  onChanged: (news: 'saved' | 'sent' | 'cancelled' | 'due') => void;
}

/** What shows items of which another area knows more. The page hands it in. */
export interface ItemViews {
  /** A mail that waits for the person's word. */
  draft(): Promise<{ default: Component<DraftViewProps> }>;
}
