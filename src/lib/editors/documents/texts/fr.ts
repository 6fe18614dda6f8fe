export default {
  artifactPanel: {
    documentLeaveTitle: 'Enregistrer vos modifications ?',
    documentLeaveText: 'Ce document a des modifications qui ne sont pas encore enregistrées.',
    documentLeaveKeep: 'Continuer à modifier',
    documentLeaveDiscard: 'Abandonner',
    documentSave: 'Enregistrer',
    documentDone: 'Terminer',
    documentZoneLeave: 'Terminer',
    documentStatus: {
      conflict: 'Non enregistré : le document a été modifié ailleurs.',
      failed: 'Non enregistré. Réessayez dans un instant.',
    },
  },
  documents: {
    commentWhole: 'Tout le document',
    commentPassage: '« {{quote}} »',
    newDocument: 'Document',
    untitledDocument: 'Document sans titre',
    newText: 'Texte',
    untitledText: 'Texte sans titre',
    unreadableBlock:
      'Cette partie du document ne peut pas être affichée ici. Elle reste dans le fichier.',
    tableTooLarge: 'Ce tableau est trop grand pour être affiché ici. Il reste dans le fichier.',
    unshown: {
      picture: 'Image',
      shape: 'Dessin',
      chart: 'Graphique',
      diagram: 'Diagramme',
      object: 'Objet',
    },
    showSheets: 'Afficher les feuilles',
    emptyField: 'Cliquez pour écrire',
    protected: 'Protégé contre les modifications',
    final: 'Marqué comme final',
    signed: 'Signé',
  },
} as const;
