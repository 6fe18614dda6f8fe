export default {
  artifactPanel: {
    present: 'Présenter',
    presentationOpening: 'Ouverture de {{label}}…',
    presentationUnreadable: '{{label}} ne peut pas être lu ici.',
  },
  presentationViewer: {
    unreadable: 'Cette présentation ne peut pas être lue ici. Son fichier peut être téléchargé.',
    notYet: 'Les diapositives de cette présentation ne peuvent pas encore être affichées ici.',
  },
} as const;
