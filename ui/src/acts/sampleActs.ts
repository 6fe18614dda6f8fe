import {
  archive,
  comment,
  copy,
  create,
  delete as remove,
  download,
  share,
} from '../icons/roles.ts';
import type { Act } from './act.ts';

const done = () => {};

/** For the gallery and the tests: one act of each form. */
export const sampleActs: readonly Act[] = [
  { label: 'Share', icon: share, primary: true, onclick: done },
  { label: 'Comment', icon: comment, keep: true, onclick: done },
  {
    label: 'Copy',
    icon: copy,
    menuLabel: 'More ways to copy',
    onclick: done,
    items: [{ label: 'Copy the link' }, { label: 'Copy as text' }],
  },
  { label: 'Export', icon: download, items: [{ label: 'PDF' }, { label: 'Web page' }] },
  { label: 'New page', icon: create, onclick: done },
  { label: 'Follow', checked: true, onclick: done },
  { label: 'Archive', icon: archive, compact: true, onclick: done },
  { label: 'Delete', icon: remove, danger: true, disabled: true, reason: 'Only the owner can' },
];
