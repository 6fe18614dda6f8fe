export default {
  artifactPanel: {
    deckOpenDemo: 'Ouvrir un exemple',
    exportTitle: 'Télécharger la présentation',
    formatDvo: 'Pour continuer ici (.dvo)',
    creatingSlides: 'Les diapositives arrivent…',
    presentationOpening: 'Ouverture de {{label}}…',
    presentationUnreadable: '{{label}} ne peut pas être lu ici.',
    versionOpening: 'Les diapositives de cette version arrivent…',
    versionUnreadable: 'Cette version ne peut pas être affichée ici.',
    theCommentedSlide: 'la diapositive commentée',
  },
  artifactPage: {
    openingDeck: 'Ouverture de la présentation…',
  },
  decks: {
    new: 'Présentation',
    untitled: 'Présentation sans titre',
    webPictures: 'Ces diapositives contiennent des images du web.',
    showPictures: 'Les afficher',
  },
  presentationViewer: {
    unreadable: 'Cette présentation ne peut pas être lue ici. Son fichier peut être téléchargé.',
  },
} as const;
