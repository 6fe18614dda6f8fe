import { settingsQueryHref, type PageAddress } from '#lib/settings/settingsQueryHref.ts';
import type { OwnProvider } from './mailAccountDraft.ts';

/** The list of mailboxes with the form of one over it, or with none. */
export const dialogHref = (
  address: PageAddress,
  dialog: { new?: OwnProvider; edit?: string } = {},
): string => settingsQueryHref(address, { new: null, edit: null, ...dialog });
