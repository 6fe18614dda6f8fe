export default {
  canvas: {
    writing: {
      toggle: 'Écrire dans le dessin',
      table: 'Insérer un tableau',
      addRow: 'Ajouter une ligne',
      addColumn: 'Ajouter une colonne',
      words: 'mots',
      failed: 'L’écriture dans le dessin n’a pas pu démarrer. Le dessin s’affiche comme avant.',
    },
  },
} as const;
