export default {
  canvas: {
    board: {
      openPage: 'Ouvrir la page web',
      fromPage: 'À partir d’une page web',
      pageComes: 'La page web arrive…',
    },
  },
  artifactPanel: {
    pageWithoutStill: 'Cette page web n’a pas pu être représentée. Ouvrez-la, puis réessayez.',
  },
} as const;
