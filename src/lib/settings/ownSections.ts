import { icons } from '@dovrane/ui/icons/index.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';
import { generalSection } from './general/section.ts';
import { memorySection } from './memory/section.ts';
import { notificationsSection } from './notifications/section.ts';
import { profileSection } from './profile/section.ts';

/** The sections that the settings have themselves. They come together, since people go through them. */
export const ownSections: readonly SettingsSection[] = [
  {
    name: 'general',
    labelKey: 'settings.section.general',
    icon: icons.settings,
    content: async () => generalSection,
  },
  {
    name: 'notifications',
    labelKey: 'settings.section.notifications',
    icon: icons.notifications,
    content: async () => notificationsSection,
  },
  {
    name: 'memory',
    labelKey: 'settings.section.memory',
    icon: icons.memory,
    content: async () => memorySection,
  },
  {
    name: 'profile',
    labelKey: 'settings.section.profile',
    icon: icons.person,
    content: async () => profileSection,
  },
];
