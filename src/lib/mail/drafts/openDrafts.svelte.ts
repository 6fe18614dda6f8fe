import type { DraftDesk } from './draftDesk.svelte.ts';

let open = $state.raw<readonly DraftDesk[]>([]);

/** The mails that somebody reads or writes at the moment, wherever they stand. */
export const openDrafts = () => open;

export function keepDraft(desk: DraftDesk): void {
  if (!open.includes(desk)) open = [...open, desk];
}

export function dropDraft(desk: DraftDesk): void {
  open = open.filter((one) => one !== desk);
}

/** Those that are written in a window over the pages, where they stay while the person goes elsewhere. */
export const draftWindows = () => open.filter(({ mail }) => mail?.layout === 'window');

export function closeDraftWindows(): void {
  for (const { mail } of draftWindows()) if (mail) mail.layout = 'inline';
}
