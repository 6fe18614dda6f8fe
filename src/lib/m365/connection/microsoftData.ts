import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { Mailbox } from '#lib/mail/records.ts';
import type { ConnectionItems } from '../microsoftConnectorRoutes.ts';
import { readConnectionItems } from '../readConnectionItems.ts';

/** What the settings show of the person's Microsoft account. */
export interface MicrosoftData {
  connections: ConnectionItems | null;
  mailboxes: readonly Mailbox[];
}

export async function readMicrosoftData(bridge: RouteBridge): Promise<MicrosoftData> {
  const [connections, mailboxes] = await Promise.all([
    readConnectionItems(fetch),
    // Without them the account can still be looked after.
    bridge.invoke('email:list', {}).catch(() => []),
  ]);
  return { connections, mailboxes };
}
