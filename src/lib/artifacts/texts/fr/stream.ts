export default {
  unreal: {
    panelTitle: 'Scène 3D',
    state: {
      starting: 'Démarrage…',
      ready: 'En direct',
      stopped: 'Terminée',
      failed: 'En échec',
    },
    connecting: 'Connexion à la scène',
    play: 'Entrer dans la scène',
    lost: 'La liaison avec la scène est coupée.',
    help: 'Faites glisser pour tourner autour, ou cliquez et utilisez les flèches.',
    stoppedText: 'Cette scène est arrêtée. Demandez à votre agent de la rouvrir.',
    failedText: 'Cette scène n’a pas pu démarrer. Demandez à votre agent de réessayer.',
    none: 'Quand un agent ouvre une scène 3D dans cette conversation, elle s’affiche ici.',
  },
} as const;
