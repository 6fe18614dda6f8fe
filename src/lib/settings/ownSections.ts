import { icons } from '@dovrane/ui/icons/index.ts';
import type { Connectable } from '#lib/area/connectable.ts';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';
import { connectorTexts } from './connectorTexts.ts';
import { generalSection } from './general/section.ts';
import { memorySection } from './memory/section.ts';
import { notificationsSection } from './notifications/section.ts';
import { profileSection } from './profile/section.ts';
import { ruleTexts } from './ruleTexts.ts';
import { secretTexts } from './secretTexts.ts';
import { connectables } from './sections.ts';

/** The sections that the settings have themselves. They come together, since people go through them. */
const sections: readonly SettingsSection[] = [
  {
    name: 'general',
    labelKey: 'settings.section.general',
    icon: icons.settings,
    holds: ['settings.theme', 'settings.language', 'settings.defaultModel', 'settings.maxAgents'],
    content: async () => generalSection,
  },
  {
    name: 'notifications',
    labelKey: 'settings.section.notifications',
    icon: icons.notifications,
    holds: ['notifications.topicsTitle', 'notifications.quietTitle', 'pushReminders.title'],
    content: async () => notificationsSection,
  },
  {
    name: 'memory',
    labelKey: 'settings.section.memory',
    icon: icons.memory,
    holds: ['memory.switch.label'],
    content: async () => memorySection,
  },
  {
    name: 'profile',
    labelKey: 'settings.section.profile',
    icon: icons.person,
    holds: [
      'settings.person.firstName',
      'settings.person.lastName',
      'settings.person.displayName',
      'settings.person.location',
      'settings.person.timezone',
      'settings.person.responseLanguage',
      'settings.person.preferredDocFormat',
      'settings.commitAttribution.label',
    ],
    content: async () => profileSection,
  },
  {
    name: 'permissions',
    labelKey: 'settings.section.permissions',
    icon: icons.permissions,
    content: async () =>
      (await fetchFrom({ texts: ruleTexts }, () => import('./permissions/section.ts')))
        .permissionsSection,
  },
  {
    name: 'secrets',
    labelKey: 'settings.section.secrets',
    icon: icons.credentials,
    content: async () =>
      (await fetchFrom({ texts: secretTexts }, () => import('./vault/section.ts'))).vaultSection,
  },
];

/** What can be connected there, others hand in. */
const connectorsSection = (offers: readonly Connectable[]): SettingsSection => ({
  name: 'connectors',
  labelKey: 'settings.section.connectors',
  icon: icons.connector,
  holds: offers.map(({ labelKey }) => labelKey),
  async content() {
    const { connectorsContent } = await fetchFrom(
      { texts: connectorTexts },
      () => import('./connectors/section.ts'),
    );
    return connectorsContent(offers);
  },
});

export async function ownSections(): Promise<SettingsSection[]> {
  return [...sections, connectorsSection(await connectables())];
}
