import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_SECRETS } from '#lib/core/loadKeys.ts';
import { readVault } from './readVault.ts';
import VaultSection from './VaultSection.svelte';

export const vaultSection = sectionContent({
  keys: [DEP_SECRETS],
  read: readVault,
  view: VaultSection,
});
