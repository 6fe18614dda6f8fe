export default {
  documents: {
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
    protected: 'Protégé contre les modifications',
    final: 'Marqué comme final',
    signed: 'Signé',
  },
} as const;
