export default {
  blockEditor: {
    reorder: 'Ordre',
    pointOne: '{{points}} point',
    pointsMany: '{{points}} points',
    mediaLoading: 'Envoi…',
    replaceMedia: 'Remplacer…',
    removeMedia: 'Retirer',
    chooseMedia: {
      image: 'Choisir une image…',
      video: 'Choisir un film…',
      audio: 'Choisir un son…',
    },
    media: { image: 'Image', video: 'Film', audio: 'Son' },
  },
} as const;
