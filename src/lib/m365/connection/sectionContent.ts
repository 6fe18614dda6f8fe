import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_CONNECTIONS } from '#lib/core/loadKeys.ts';
import type { ConnectionItems } from '../microsoftConnectorRoutes.ts';
import { readConnectionItems } from '../readConnectionItems.ts';
import ConnectorsSection from './ConnectorsSection.svelte';

export const connectorsContent = sectionContent<ConnectionItems | null>({
  keys: [DEP_CONNECTIONS],
  read: () => readConnectionItems(fetch),
  view: ConnectorsSection,
});
