import type {
  sidebar as frenchSidebar,
  contextMenu as frenchContextMenu,
  nav as frenchNav,
} from '../fr/sidebar.ts';
import { translationOf } from '../dictionary.ts';

export const sidebar = translationOf<typeof frenchSidebar>()({
  recent: 'Recientes',
  pinned: 'Fijadas',
  allConversations: 'Todas las conversaciones',
  newThread: 'Conversación nueva',
  createSection: 'Sección nueva…',
  sectionName: 'Nombre de la sección',
  sectionActions: 'Acciones para la sección «{{name}}»',
  renameSection: 'Cambiar el nombre de la sección',
  deleteSection: 'Eliminar la sección',
  emptySection: 'Todavía no hay nada',
  confirmDeleteSection: '¿Eliminar la sección «{{name}}»?',
  confirmDeleteSectionText: 'Sus conversaciones se quedan, entre las recientes.',
  moreInSection: '{{n}} más',
  threads: 'Conversaciones',
  active: 'Un agente está trabajando aquí',
  showMoreThreads: 'Mostrar más conversaciones',
  loadingMoreThreads: 'Cargando conversaciones…',
  menuNotSaved: 'No se ha podido guardar el cambio. Vuelve a intentarlo en un momento.',
});

export const contextMenu = translationOf<typeof frenchContextMenu>()({
  pin: 'Fijar',
  unpin: 'Dejar de fijar',
  moveTo: 'Mover a',
  removeFromSection: 'Quitar de la sección',
  archive: 'Archivar',
  unarchive: 'Sacar del archivo',
  rename: 'Cambiar el nombre',
  delete: 'Eliminar',
});

export const nav = translationOf<typeof frenchNav>()({
  discussions: 'Conversaciones',
});
