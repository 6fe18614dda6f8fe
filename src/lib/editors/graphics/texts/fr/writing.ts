export default {
  canvas: {
    writing: {
      toggle: 'Écrire dans le dessin',
      table: 'Insérer un tableau',
      addRow: 'Ajouter une ligne',
      addColumn: 'Ajouter une colonne',
      words: 'mots',
      cell: 'Cellule, ligne {{row}}, colonne {{column}}',
      emptyCell: 'Cette cellule est vide.',
      noCellBeside: 'Il n’y a pas de cellule de même taille à cet endroit.',
      notJoined: 'Cette cellule n’est pas fusionnée.',
      failed: 'L’écriture dans le dessin n’a pas pu démarrer. Le dessin s’affiche comme avant.',
    },
  },
} as const;
