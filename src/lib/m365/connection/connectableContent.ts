import { connectableContent } from '#lib/area/connectable.ts';
import { DEP_CONNECTIONS, DEP_MAILBOXES } from '#lib/core/loadKeys.ts';
import { microsoftConnections } from '../microsoftConnectorRoutes.ts';
import MicrosoftAccounts from './MicrosoftAccounts.svelte';
import { readMicrosoftData, type MicrosoftData } from './microsoftData.ts';
import MicrosoftNotices from './MicrosoftNotices.svelte';

/** The account whose OneDrive and SharePoint stand beside the library, and whose mailbox can be added. */
export const microsoftContent = connectableContent<MicrosoftData>({
  aboutKey: 'connectors.microsoft.about',
  keys: [DEP_CONNECTIONS, DEP_MAILBOXES],
  read: readMicrosoftData,
  isConnected: ({ connections }) => microsoftConnections(connections).length > 0,
  rows: MicrosoftAccounts,
  notices: MicrosoftNotices,
});
