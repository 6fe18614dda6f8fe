import type { Hue } from '@dovrane/ui';
import { icons, type IconDefinition } from '@dovrane/ui/icons/index.ts';

/** How a kind of object is told at a glance, wherever it stands. */
export interface ObjectFamily {
  icon: IconDefinition;
  tint: Hue;
}

export const OBJECT_FAMILIES = {
  account: { icon: icons.signOut, tint: 'neutre' },
  activity: { icon: icons.activity, tint: 'bleu' },
  agenda: { icon: icons.agenda, tint: 'ardoise' },
  agent: { icon: icons.agent, tint: 'systeme' },
  artifact: { icon: icons.artifact, tint: 'violet' },
  care: { icon: icons.care, tint: 'sarcelle' },
  connector: { icon: icons.connector, tint: 'bleu' },
  credentials: { icon: icons.credentials, tint: 'ardoise' },
  discussion: { icon: icons.discussion, tint: 'bleu' },
  folder: { icon: icons.driveFolder, tint: 'neutre' },
  goal: { icon: icons.goal, tint: 'rose' },
  mail: { icon: icons.mail, tint: 'bleu' },
  memory: { icon: icons.memory, tint: 'violet' },
  permission: { icon: icons.permissions, tint: 'ardoise' },
  profile: { icon: icons.person, tint: 'neutre' },
  project: { icon: icons.project, tint: 'sarcelle' },
  routine: { icon: icons.scheduled, tint: 'systeme' },
  site: { icon: icons.web, tint: 'systeme' },
  team: { icon: icons.team, tint: 'sarcelle' },
} as const satisfies Record<string, ObjectFamily>;

const SYNC_TABLE_FAMILIES = new Map<string, keyof typeof OBJECT_FAMILIES>([
  ['projects', 'project'],
  ['project_activity', 'project'],
  ['project_events', 'project'],
  ['threads', 'discussion'],
  ['messages', 'discussion'],
  ['comments', 'discussion'],
  ['thread_continuity_archive', 'discussion'],
  ['library_artifacts', 'artifact'],
  ['library_folders', 'folder'],
  ['connectors', 'connector'],
  ['user_settings', 'profile'],
]);

/** The family of what a table of the sync engine holds. */
export function familyOfSyncTable(table: string): ObjectFamily {
  return OBJECT_FAMILIES[SYNC_TABLE_FAMILIES.get(table) ?? 'activity'];
}
