export default {
  lessonReview: {
    added: 'Ajouté',
    deleted: 'Supprimé',
    replaced: 'Remplacé',
    parted: 'Séparé',
    notRecorded: 'Les modifications faites ici ne sont pas suivies.',
    goto: 'Aller à cette modification',
  },
} as const;
