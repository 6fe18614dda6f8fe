export default {
  chat: {
    fromDrive: 'Document de la bibliothèque',
    driveSearch: 'Rechercher un titre',
    driveEmpty: 'Votre bibliothèque ne contient pas encore de document.',
    driveNoMatch: 'Aucun titre ne correspond.',
  },
  library: {
    searchTitle: 'Recherche',
    searchHint: 'Titres et contenu',
    searchIn: 'Rechercher dans',
    searchAll: 'Partout',
    searchStart: 'Recherchez un titre, ou un mot dans vos documents.',
    searchNone: 'Rien ne correspond à « {{q}} ».',
    searchFailed: 'La recherche n’a pas abouti ici. Réessayez dans un instant.',
    searchMore: 'Voir tous les résultats',
    searchFurther: 'Rechercher ailleurs aussi',
  },
} as const;
