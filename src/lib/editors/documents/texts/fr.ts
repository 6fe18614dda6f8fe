export default {
  documents: {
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
      equation: 'Équation',
      object: 'Objet',
    },
    emptyField: 'Cliquez pour écrire',
    protected: 'Protégé contre les modifications',
    final: 'Marqué comme final',
    signed: 'Signé',
  },
} as const;
