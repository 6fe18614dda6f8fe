export default {
  sketch: {
    new: 'Croquis',
    untitled: 'Croquis sans titre',
    title: 'Croquis',
    offer: 'Dessiner sans enregistrer',
    subtitle:
      'Dessinez librement. Ce dessin reste <strong>dans cette page</strong> : exportez-le pour le garder.',
  },
} as const;
