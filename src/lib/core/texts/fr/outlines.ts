/** Lists that a person edits in a form. */
export const slideCards = {
  addSlide: 'Ajouter',
  addSlideHere: 'Ajouter une diapositive avant la {{n}}',
  addSlideEnd: 'Ajouter une diapositive à la fin',
  newSlideShort: 'Nouvelle diapositive',
  describeSlide: 'Ce que montre la diapositive',
  slideTitle: 'Titre de la diapositive',
  onePhrase: 'Son contenu en une phrase',
  assessmentBadge: 'Test',
  quiz: 'Cette diapositive pose des questions',
  removeSlide: 'Retirer la diapositive {{n}}',
  moveSlide: 'Déplacer la diapositive {{n}}',
} as const;

export const itemList = {
  add: 'Ajouter une ligne',
  reorder: 'Tirer pour déplacer, ou touches ↑ et ↓',
  reorderItem: 'Déplacer la ligne {{n}}',
  tagOf: 'Catégorie de la ligne {{n}}',
  noTag: 'Sans catégorie',
  itemN: 'Ligne {{n}}',
  removeItem: 'Retirer la ligne {{n}}',
} as const;

export const deckPlan = {
  part: 'Partie {{n}}',
  partTitle: 'De quoi elle parle',
  slides: 'Diapositives de la partie {{n}}',
  fewer: 'Une diapositive de moins',
  more: 'Une diapositive de plus',
  total: '{{n}} {{n:diapositive|diapositives}} en tout',
  add: 'Ajouter une partie',
  move: 'Déplacer la partie {{n}}',
  remove: 'Retirer la partie {{n}}',
} as const;
