import {
  archive,
  delete as remove,
  markRead,
  markUnread,
  restore,
  unarchive,
} from '@dovrane/ui/icons/roles.ts';
import type { ActivityItem, ActivityTier, ItemAct } from '../records.ts';

/** What can be done with chosen items, by where they lie. */
export const BULK_ACTS: Readonly<Record<ActivityTier, readonly ItemAct[]>> = {
  active: ['read', 'unread', 'archive', 'dismiss'],
  archive: ['read', 'unread', 'unarchive', 'dismiss'],
  trash: ['restore'],
};

export const BULK_ACTION_LABELS = {
  read: { labelKey: 'activity.markRead', icon: markRead },
  unread: { labelKey: 'activity.markUnread', icon: markUnread },
  archive: { labelKey: 'activity.archive', icon: archive },
  unarchive: { labelKey: 'activity.unarchive', icon: unarchive },
  dismiss: { labelKey: 'activity.bulkTrash', icon: remove },
  restore: { labelKey: 'activity.restore', icon: restore },
} as const;

/** Its owner gives it to somebody, unless it speaks to them alone. */
export const mayAssign = ({
  owner,
  kind,
  payload,
}: Pick<ActivityItem, 'owner' | 'kind' | 'payload'>): boolean =>
  owner?.self === true && kind !== 'team' && payload['campaignId'] === undefined;

/** Everybody has their own mark of what they have read; only the owner puts an item away. */
export const mayAct = (act: ItemAct, { owner }: Pick<ActivityItem, 'owner'>): boolean =>
  act === 'read' || act === 'unread' || owner?.self === true;
