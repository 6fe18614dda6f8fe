import { connectableContent } from '#lib/area/connectable.ts';
import { DEP_CONNECTIONS } from '#lib/core/loadKeys.ts';
import { microsoftConnections, type ConnectionItems } from '../microsoftConnectorRoutes.ts';
import { readConnectionItems } from '../readConnectionItems.ts';
import MicrosoftAccounts from './MicrosoftAccounts.svelte';
import MicrosoftNotices from './MicrosoftNotices.svelte';

/** The account whose OneDrive and SharePoint stand beside the library. */
export const microsoftContent = connectableContent<ConnectionItems | null>({
  aboutKey: 'connectors.microsoft.about',
  keys: [DEP_CONNECTIONS],
  read: () => readConnectionItems(fetch),
  isConnected: (connections) => microsoftConnections(connections).length > 0,
  rows: MicrosoftAccounts,
  notices: MicrosoftNotices,
});
