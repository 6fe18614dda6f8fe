import { archive, copy, delete as remove, folder, rename, share } from '../icons/roles.ts';
import type { MenuItemRecord } from './record.ts';

/** Entries for the gallery: one of each kind. */
export const sampleItems: readonly MenuItemRecord[] = [
  { label: 'Rename', icon: rename },
  { label: 'Duplicate', icon: copy, description: 'With its files' },
  { label: 'Share', icon: share, disabled: true, reason: 'Only the owner can share it' },
  {
    label: 'Move to',
    icon: folder,
    items: [{ label: 'Lessons' }, { label: 'Notes' }, { label: 'Elsewhere', heading: 'Shared' }],
  },
  { label: 'Archive', icon: archive, separator: true },
  { label: 'Delete', icon: remove, danger: true },
];
