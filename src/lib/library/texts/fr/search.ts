export default {
  chat: {
    fromDrive: 'Document de la bibliothèque',
    driveSearch: 'Chercher un titre',
    driveEmpty: 'Votre bibliothèque ne contient pas encore de document.',
    driveNoMatch: 'Aucun titre ne correspond.',
  },
  library: {
    searchTitle: 'Recherche',
    searchHint: 'Titres et contenu',
    searchIn: 'Chercher dans',
    searchAll: 'Partout',
    searchStart: 'Cherchez un titre, ou un mot dans vos documents.',
    searchNone: 'Rien ne correspond à « {{q}} ».',
    searchFailed: 'La recherche n’a pas abouti ici. Réessayez dans un instant.',
    searchMore: 'Voir tous les résultats',
    searchFurther: 'Chercher ailleurs aussi',
  },
} as const;
