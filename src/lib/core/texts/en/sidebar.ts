import type {
  sidebar as frenchSidebar,
  contextMenu as frenchContextMenu,
  nav as frenchNav,
} from '../fr/sidebar.ts';
import { translationOf } from '../dictionary.ts';

export const sidebar = translationOf<typeof frenchSidebar>()({
  recent: 'Recent',
  pinned: 'Pinned',
  allConversations: 'All conversations',
  newThread: 'New conversation',
  createSection: 'New section…',
  sectionName: 'Section name',
  sectionActions: 'Actions for the section “{{name}}”',
  renameSection: 'Rename section',
  deleteSection: 'Delete section',
  emptySection: 'Nothing here yet',
  confirmDeleteSection: 'Delete the section “{{name}}”?',
  confirmDeleteSectionText: 'Its conversations stay, among the recent ones.',
  moreInSection: '{{n}} more',
  threads: 'Conversations',
  active: 'An agent is working here',
  showMoreThreads: 'Show more conversations',
  loadingMoreThreads: 'Loading conversations…',
  menuNotSaved: 'The change couldn’t be saved. Try again in a moment.',
});

export const contextMenu = translationOf<typeof frenchContextMenu>()({
  pin: 'Pin',
  unpin: 'Unpin',
  moveTo: 'Move to',
  removeFromSection: 'Remove from section',
  archive: 'Archive',
  unarchive: 'Restore from archive',
  rename: 'Rename',
  delete: 'Delete',
});

export const nav = translationOf<typeof frenchNav>()({
  discussions: 'Conversations',
});
