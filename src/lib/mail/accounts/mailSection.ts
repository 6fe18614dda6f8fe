import { icons } from '@dovrane/ui/icons/index.ts';
import type { SettingsSection } from '#lib/area/settingsSection.ts';

export const mailSection: readonly SettingsSection[] = [
  {
    name: 'email',
    labelKey: 'settings.section.email',
    icon: icons.mail,
    holds: ['contacts.mailboxes'],
    content: async () => (await import('./section.ts')).mailAccounts,
  },
];
