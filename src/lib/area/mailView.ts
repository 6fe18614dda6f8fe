import type { Component } from 'svelte';
import { fetchFrom } from './fetchFrom.ts';
import { areasWithKinds } from './kinds.ts';

/** Shows what a mail says. Whatever it brings along runs nowhere and fetches nothing. */
export type MailView = Component<{ message: { html: string | null; text: string } }>;

/** Rejects when it cannot be had; the plain text of a mail says nearly as much. */
export async function fetchMailView(): Promise<MailView> {
  const area = areasWithKinds().find(({ mailView }) => mailView);
  if (!area?.mailView) throw new Error('No area shows mails.');
  return (await fetchFrom(area, area.mailView)).default;
}
