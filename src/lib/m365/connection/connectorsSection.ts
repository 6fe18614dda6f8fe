import { connector } from '@dovrane/ui/icons/roles.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';
import { connectionTexts } from '../connectionTexts.ts';

export const connectorsSections: readonly SettingsSection[] = [
  {
    name: 'connectors',
    labelKey: 'settings.section.connectors',
    icon: connector,
    holds: ['library.microsoft'],
    content: async () =>
      (await fetchFrom({ texts: connectionTexts }, () => import('./sectionContent.ts')))
        .connectorsContent,
  },
];
