export default {
  library: {
    sortShared: 'Date de partage',
    sharedOn: 'Partagé',
    sharedFrom: 'De la part de',
    sharedTo: 'Partagé avec',
    sharedNothing: 'Rien n’est partagé avec vous',
    sharedNothingHint: 'Ce que d’autres vous confient apparaît ici.',
    sharedNoneOfKind: 'Rien de ce type',
    givenNothing: 'Vous ne partagez rien',
    givenNothingHint: '« Partager » se trouve dans le menu de chaque fichier et de chaque dossier.',
    newestShares: 'Les plus récents',
    olderShares: 'Plus anciens',
    shareGone: '« {{name}} » n’est plus partagé avec vous.',
    sharesGone: '{{n}} éléments ne sont plus partagés avec vous.',
  },
  artifacts: {
    sharedFolderBy: 'Partagé par {{name}}',
    sharedFolderGone: 'Ce dossier n’est plus partagé avec vous',
    sharedFolderEmpty: 'Ce dossier est vide',
  },
} as const;
