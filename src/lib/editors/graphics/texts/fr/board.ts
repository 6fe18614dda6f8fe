export default {
  canvas: {
    drawing: 'Dessin',
    writeText: 'Texte',
    board: { untitled: 'Sans nom' },
  },
} as const;
