import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_CONTACTS, DEP_MAILBOXES } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Contact, Mailbox } from './records.ts';

export interface ContactsData {
  contacts: Contact[];
  /** The mailboxes that they come from. */
  accounts: Mailbox[];
  error: string | null;
}

const CONTACTS_MAX = 300;

export async function loadContacts({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<ContactsData> {
  depends(DEP_CONTACTS, DEP_MAILBOXES);
  const q = url.searchParams.get('q')?.trim() ?? '';
  await bridgeReady;
  const none = { contacts: [], accounts: [], error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const [contacts, accounts] = await Promise.all([
      bridge.invoke('contacts:list', { q, limit: CONTACTS_MAX }),
      bridge.invoke('email:list', {}).catch(() => []),
    ]);
    return { contacts, accounts, error: null };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}
