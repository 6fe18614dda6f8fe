import type { ItemViews } from '#lib/activity/itemViews.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { mail } from './area.ts';

/** Shows mails in the inbox. */
export const inboxViews: ItemViews = {
  draft: () => fetchFrom(mail, () => import('./drafts/MailDraftPanel.svelte')),
};
