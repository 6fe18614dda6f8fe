import type { ActivityItem, ActivityTier } from '../records.ts';

interface Tab {
  id: 'all' | 'mail' | 'revision' | 'watch' | 'assigned';
  labelKey:
    | 'activity.tabAll'
    | 'activity.tabMail'
    | 'activity.kindRevision'
    | 'activity.tabWatch'
    | 'activity.tabAssigned';
  /** Without them it lists every kind. */
  kinds?: readonly string[];
  /** Only what the person was given. */
  assigned?: true;
}

export const ACTIVITY_TABS = [
  { id: 'all', labelKey: 'activity.tabAll' },
  { id: 'mail', labelKey: 'activity.tabMail', kinds: ['mail', 'mail_draft', 'mail_moved'] },
  { id: 'revision', labelKey: 'activity.kindRevision', kinds: ['revision', 'team'] },
  { id: 'watch', labelKey: 'activity.tabWatch', kinds: ['watch'] },
  { id: 'assigned', labelKey: 'activity.tabAssigned', assigned: true },
] as const satisfies readonly Tab[];

export type ActivityTab = Tab;
export type TabId = Tab['id'];

/** What was put away is nobody's task any more. */
export const tabsOfTier = (tier: ActivityTier): readonly ActivityTab[] =>
  tier === 'active' ? ACTIVITY_TABS : ACTIVITY_TABS.filter(({ id }) => id !== 'assigned');

export const kindInTab = ({ kinds }: ActivityTab, kind: string): boolean =>
  !kinds || kinds.includes(kind);

export const itemInTab = (
  tab: ActivityTab,
  { kind, assignee }: Pick<ActivityItem, 'kind' | 'assignee'>,
): boolean => kindInTab(tab, kind) && (!tab.assigned || assignee?.self === true);
