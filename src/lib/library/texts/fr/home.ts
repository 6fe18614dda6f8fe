export default {
  library: {
    home: 'Bibliothèque',
    places: 'Lieux',
    pinned: 'Épinglés',
    sharedWithMe: 'Partagés avec moi',
    sharedByMe: 'Partagés par moi',
    chooseSource: 'choisir un autre lieu',
    up: 'dossier parent',
    newShares: '{{n}} {{n:nouveau|nouveaux}}',
    recents: 'Ouverts récemment',
    noRecents: 'Ce que vous ouvrez apparaîtra ici.',
    ownedBy: 'De {{name}}',
    sharedWithMeHint: 'Ce qu’on vous a confié',
    sharedByMeHint: 'Ce que vous avez donné',
    recentsFailed: 'Les fichiers récents n’ont pas pu être chargés.',
  },
  contextMenu: {
    pinToSidebar: 'Épingler',
    unpinFromSidebar: 'Désépingler',
    moveToProject: 'Changer de projet…',
  },
} as const;
