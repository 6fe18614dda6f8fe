import { error } from '@sveltejs/kit';
import { icons } from '@dovrane/ui/icons/index.ts';

/** The sections of the settings, in the order of their navigation; the first is the default one. */
export const SETTINGS_SECTIONS = ['general', 'notifications', 'memory', 'profile'] as const;
export type SettingsSection = (typeof SETTINGS_SECTIONS)[number];

export const SECTION_ICONS = {
  general: icons.settings,
  notifications: icons.notifications,
  memory: icons.memory,
  profile: icons.person,
} as const satisfies Record<SettingsSection, unknown>;

/** The section that an address names; an unknown one ends the load. */
export function sectionOf(name: string | undefined): SettingsSection {
  const section = SETTINGS_SECTIONS.find((known) => known === (name ?? 'general'));
  if (!section) error(404, `Unknown settings section: ${name}`);
  return section;
}
