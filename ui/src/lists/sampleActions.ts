import { archive, delete as trash, download, folder, share } from '../icons/roles.ts';
import type { SelectionAction } from './selectionAction.ts';

/** For the gallery and the tests: one act of each form. */
export const sampleActions: readonly SelectionAction[] = [
  { id: 'share', label: 'Share', icon: share, primary: true },
  { id: 'move', label: 'Move', icon: folder, items: [{ label: 'Lessons' }, { label: 'Notes' }] },
  { id: 'download', label: 'Download', hint: 'Download as an archive', icon: download },
  { id: 'archive', label: 'Archive', icon: archive, disabled: true, reason: 'Only the owner can' },
  { id: 'delete', label: 'Delete', icon: trash },
];
