export default {
  canvas: {
    inText: {
      badLink: 'Cette adresse ne mène nulle part.',
      openLink: 'Ouvrir le lien',
      ownColour: 'Couleur du texte entier',
      fold: 'Replier',
      unfold: 'Déplier',
      mixed: 'Mélangé',
      commands: {
        h1: 'Titre 1',
        h2: 'Titre 2',
        h3: 'Titre 3',
        bullet: 'Liste à puces',
        numbered: 'Liste numérotée',
        divider: 'Séparateur',
        code: 'Code en ligne',
        link: 'Lien',
        wordcount: 'Comptage de mots',
        outline: 'Plan du document',
        exportMd: 'Exporter en Markdown',
      },
    },
  },
} as const;
