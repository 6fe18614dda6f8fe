import type {
  sidebar as frenchSidebar,
  contextMenu as frenchContextMenu,
  nav as frenchNav,
} from '../fr/sidebar.ts';
import { translationOf } from '../dictionary.ts';

export const sidebar = translationOf<typeof frenchSidebar>()({
  recent: 'Recentes',
  pinned: 'Afixadas',
  allConversations: 'Todas as conversas',
  newThread: 'Nova conversa',
  createSection: 'Nova secção…',
  sectionName: 'Nome da secção',
  sectionActions: 'Ações para a secção «{{name}}»',
  renameSection: 'Mudar o nome da secção',
  deleteSection: 'Eliminar a secção',
  emptySection: 'Ainda não há nada aqui',
  confirmDeleteSection: 'Eliminar a secção «{{name}}»?',
  confirmDeleteSectionText: 'As conversas ficam, entre as recentes.',
  moreInSection: 'Mais {{n}}',
  threads: 'Conversas',
  active: 'Um agente está a trabalhar aqui',
  showMoreThreads: 'Mostrar mais conversas',
  loadingMoreThreads: 'A carregar conversas…',
  menuNotSaved: 'Não foi possível guardar a alteração. Nova tentativa possível dentro de momentos.',
});

export const contextMenu = translationOf<typeof frenchContextMenu>()({
  pin: 'Afixar',
  unpin: 'Desafixar',
  moveTo: 'Mover para',
  removeFromSection: 'Retirar da secção',
  archive: 'Arquivar',
  unarchive: 'Retirar do arquivo',
  rename: 'Mudar o nome',
  delete: 'Eliminar',
});

export const nav = translationOf<typeof frenchNav>()({
  discussions: 'Conversas',
});
