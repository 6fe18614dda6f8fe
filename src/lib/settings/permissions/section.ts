import { sectionContent } from '#lib/area/settingsSection.ts';
import { DEP_AGENT_SETTINGS, DEP_PERMISSION_RULES } from '#lib/core/loadKeys.ts';
import PermissionsSection from './PermissionsSection.svelte';
import { readPermissionsData } from './readPermissionsData.ts';

export const permissionsSection = sectionContent({
  keys: [DEP_PERMISSION_RULES, DEP_AGENT_SETTINGS],
  read: readPermissionsData,
  view: PermissionsSection,
});
