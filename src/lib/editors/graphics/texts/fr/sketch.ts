export default {
  sketch: {
    title: 'Croquis',
    subtitle:
      'Dessinez librement. Ce dessin reste <strong>dans cette page</strong> : exportez-le pour le garder.',
  },
} as const;
