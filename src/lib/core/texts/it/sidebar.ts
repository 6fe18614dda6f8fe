import type {
  sidebar as frenchSidebar,
  contextMenu as frenchContextMenu,
  nav as frenchNav,
} from '../fr/sidebar.ts';
import { translationOf } from '../dictionary.ts';

export const sidebar = translationOf<typeof frenchSidebar>()({
  recent: 'Recenti',
  pinned: 'In evidenza',
  allConversations: 'Tutte le conversazioni',
  newThread: 'Nuova conversazione',
  createSection: 'Nuova sezione…',
  sectionName: 'Nome della sezione',
  sectionActions: 'Azioni per la sezione «{{name}}»',
  renameSection: 'Rinomina la sezione',
  deleteSection: 'Elimina la sezione',
  emptySection: 'Ancora niente qui',
  confirmDeleteSection: 'Eliminare la sezione «{{name}}»?',
  confirmDeleteSectionText: 'Le sue conversazioni restano, tra le recenti.',
  moreInSection: 'Altre {{n}}',
  threads: 'Conversazioni',
  active: 'Un agente ci sta lavorando',
  showMoreThreads: 'Mostra altre conversazioni',
  loadingMoreThreads: 'Caricamento delle conversazioni…',
  menuNotSaved: 'La modifica non è stata salvata. Riprova tra un momento.',
});

export const contextMenu = translationOf<typeof frenchContextMenu>()({
  pin: 'Metti in evidenza',
  unpin: 'Togli dall’evidenza',
  moveTo: 'Sposta in',
  removeFromSection: 'Togli dalla sezione',
  archive: 'Archivia',
  unarchive: 'Ripristina dall’archivio',
  rename: 'Rinomina',
  delete: 'Elimina',
});

export const nav = translationOf<typeof frenchNav>()({
  discussions: 'Conversazioni',
});
