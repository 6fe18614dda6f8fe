import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  groups: {
    title: 'Groups',
    subtitle: 'People whom you teach or invite together.',
    name: 'Name of the group',
    create: 'Create group',
    createHint: 'Its members see its name, and how many they are.',
    empty: 'No groups yet',
    memberOne: '{{n}} person',
    memberMany: '{{n}} people',
    youAreAdmin: 'You manage it',
    edit: 'Manage people',
    rename: 'Rename',
    remove: 'Delete group',
    removeTitle: 'Delete “{{name}}”?',
    removeBody: 'People keep their accounts and what they have learnt.',
    inUse: 'A campaign uses this group. End that first.',
    leave: 'Leave',
    admin: 'Manages the group',
    makeAdmin: 'Let manage',
    makeMember: 'Stop managing',
    takeOut: 'Take out',
    lastAdmin: 'A group keeps at least one person who manages it.',
    add: 'Add a person',
    searching: 'Searching…',
    nobody: 'Nobody here is called “{{query}}”.',
    failed: 'That did not work. Try again.',
    shownOf: '{{shown}} of {{total}}',
    more: 'Show more',
  },
});
