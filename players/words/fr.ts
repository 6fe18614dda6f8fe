export default {
  deckPlayer: {
    title: 'Présentation',
    failed: 'Cette présentation ne peut pas être lue.',
    presenterPrevSlide: 'Diapositive précédente',
    presenterNextSlide: 'Diapositive suivante',
    showQuizResults: 'Voir les résultats',
    showClose: 'Fermer',
    cardOpensNewTab: '{{label}} (nouvel onglet)',
    inspect: 'Variables et journal',
    slideOf: 'Diapositive {{slide}} sur {{count}}',
    notes: 'Notes de l’orateur',
    noNotes: 'Aucune note pour cette diapositive.',
    mediaUnreadable: 'Ce média ne peut pas être lu ici.',
  },
} as const;
