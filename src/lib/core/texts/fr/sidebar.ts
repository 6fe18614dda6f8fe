export const sidebar = {
  recent: 'Récentes',
  pinned: 'Épinglées',
  allConversations: 'Toutes les conversations',
  newThread: 'Nouvelle conversation',
  createSection: 'Nouvelle section…',
  sectionName: 'Nom de la section',
  sectionActions: 'Actions pour la section « {{name}} »',
  renameSection: 'Renommer la section',
  deleteSection: 'Supprimer la section',
  emptySection: 'Rien ici pour l’instant',
  confirmDeleteSection: 'Supprimer la section « {{name}} » ?',
  confirmDeleteSectionText: 'Ses conversations restent, parmi les récentes.',
  moreInSection: '{{n}} de plus',
  threads: 'Conversations',
  active: 'Un agent y travaille',
  showMoreThreads: 'Afficher plus de conversations',
  loadingMoreThreads: 'Chargement des conversations…',
  menuNotSaved: 'Le changement n’a pas pu être enregistré. Réessayez dans un instant.',
} as const;

export const contextMenu = {
  pin: 'Épingler',
  unpin: 'Désépingler',
  moveTo: 'Déplacer vers',
  removeFromSection: 'Retirer de la section',
  archive: 'Archiver',
  unarchive: 'Désarchiver',
  rename: 'Renommer',
  delete: 'Supprimer',
} as const;

export const nav = {
  discussions: 'Conversations',
} as const;
