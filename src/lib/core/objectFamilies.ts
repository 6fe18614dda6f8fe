import type { Hue, icons } from '@dovrane/ui';

/** How a kind of object is told at a glance, wherever it stands. */
export interface ObjectFamily {
  icon: keyof typeof icons;
  tint: Hue;
}

export const OBJECT_FAMILIES = {
  account: { icon: 'signOut', tint: 'neutre' },
  activity: { icon: 'activity', tint: 'bleu' },
  agenda: { icon: 'agenda', tint: 'ardoise' },
  agent: { icon: 'agent', tint: 'systeme' },
  artifact: { icon: 'artifact', tint: 'violet' },
  care: { icon: 'care', tint: 'sarcelle' },
  connector: { icon: 'connector', tint: 'bleu' },
  credentials: { icon: 'credentials', tint: 'ardoise' },
  discussion: { icon: 'discussion', tint: 'bleu' },
  folder: { icon: 'driveFolder', tint: 'neutre' },
  goal: { icon: 'goal', tint: 'rose' },
  mail: { icon: 'mail', tint: 'bleu' },
  memory: { icon: 'memory', tint: 'violet' },
  permission: { icon: 'permissions', tint: 'ardoise' },
  profile: { icon: 'person', tint: 'neutre' },
  project: { icon: 'project', tint: 'sarcelle' },
  routine: { icon: 'scheduled', tint: 'systeme' },
  site: { icon: 'web', tint: 'systeme' },
  team: { icon: 'team', tint: 'sarcelle' },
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
