export default {
  deckEditor: {
    pnlGoToSlide: 'Aller à la diapositive {{n}}',
    pnlRevisionInsert: 'Ajout',
    pnlRevisionDelete: 'Suppression',
    pnlProposedBoxDeletion: 'Élément à supprimer',
    pnlProposedSlideDeletion: 'Diapositive à supprimer',
    anchorDeck: 'toute la présentation',
    anchorShape: 'un élément de la diapositive {{n}}',
    anchorWords: '« {{words}} »',
    discussion: 'Discussion',
    pnlNoMessageTitle: 'Aucun message',
    pnlNoMessage:
      'Toutes les personnes qui ouvrent cette présentation lisent ce que vous écrivez ici.',
    pnlDovraneAssistant: 'Assistant Dovrane',
    pnlAnonymous: 'Anonyme',
    pnlChatReadOnly: 'Vous pouvez lire cette discussion, mais pas y écrire.',
    pnlWriteMessage: 'Écrire un message…',
    pnlNewMessage: 'Nouveau message',
    pnlSend: 'Envoyer',
  },
} as const;
