export default {
  lessonReview: {
    added: 'Ajouté',
    deleted: 'Supprimé',
    replaced: 'Remplacé',
    parted: 'Séparé',
    notRecorded: 'Les modifications faites ici ne sont pas suivies.',
    goto: 'Aller à cette modification',
    suggest: 'Suggérer',
    suggested: 'Suggestion',
    placeGone: 'L’endroit de cette suggestion n’existe plus',
    insteadOf: 'À la place de « {{words}} »',
    putHere: 'Ajouter ici',
    oneBlock: 'Choisissez des mots d’un seul paragraphe.',

    discussion: 'Discussion',
    noMessage: 'Aucun message',
    discussionHint: 'Tous ceux qui ouvrent cette leçon pour l’écrire lisent ce qui est dit ici.',
    onlyRead: 'Seules les personnes qui peuvent écrire la leçon prennent part à la discussion.',
    message: 'Message',
    writeMessage: 'Écrire aux autres…',
    send: 'Envoyer',
  },
} as const;
