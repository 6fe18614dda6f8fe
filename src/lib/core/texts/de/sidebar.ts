import type {
  sidebar as frenchSidebar,
  contextMenu as frenchContextMenu,
  nav as frenchNav,
} from '../fr/sidebar.ts';
import { translationOf } from '../dictionary.ts';

export const sidebar = translationOf<typeof frenchSidebar>()({
  recent: 'Zuletzt',
  pinned: 'Angeheftet',
  allConversations: 'Alle Unterhaltungen',
  newThread: 'Neue Unterhaltung',
  createSection: 'Neuer Abschnitt…',
  sectionName: 'Name des Abschnitts',
  sectionActions: 'Aktionen für den Abschnitt «{{name}}»',
  renameSection: 'Abschnitt umbenennen',
  deleteSection: 'Abschnitt löschen',
  emptySection: 'Noch nichts hier',
  confirmDeleteSection: 'Den Abschnitt «{{name}}» löschen?',
  confirmDeleteSectionText: 'Die Unterhaltungen bleiben und stehen dann bei den letzten.',
  moreInSection: '{{n}} weitere',
  threads: 'Unterhaltungen',
  active: 'Hier arbeitet ein Agent',
  showMoreThreads: 'Mehr Unterhaltungen anzeigen',
  loadingMoreThreads: 'Unterhaltungen werden geladen…',
  menuNotSaved:
    'Die Änderung konnte nicht gespeichert werden. Versuchen Sie es gleich noch einmal.',
});

export const contextMenu = translationOf<typeof frenchContextMenu>()({
  pin: 'Anheften',
  unpin: 'Loslösen',
  moveTo: 'Verschieben nach',
  removeFromSection: 'Aus dem Abschnitt nehmen',
  archive: 'Archivieren',
  unarchive: 'Aus dem Archiv holen',
  rename: 'Umbenennen',
  delete: 'Löschen',
});

export const nav = translationOf<typeof frenchNav>()({
  discussions: 'Unterhaltungen',
});
