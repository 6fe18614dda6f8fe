/** What the page of a conversation says; part of the group `chat`. */
export const threadPage = {
  newConversation: 'Nouvelle conversation',
  pendingSay: {
    region: 'Messages que l’agent n’a pas encore lus',
    sending: 'Envoi…',
    unread: 'Pas encore lu',
    withdraw: 'Reprendre ce message',
  },
  slash: {
    new: 'Commencer une nouvelle conversation',
    stop: 'Arrêter l’agent',
    play: 'Faire jouer un scénario d’exemple',
    playArgs: 'scénario',
  },
  stopping: 'Arrêt en cours',
  relaunchQuestion: 'Confier de nouveau cette demande à un agent',
  backToQuestion: 'Retour à votre question',
  toLatest: 'Aller à la fin',
  emptyThread: 'Rien n’est encore dit ici.',
  emptyThreadHint: 'Écrivez ci-dessous ce que l’agent doit faire.',
  archivedThread: 'Cette conversation est archivée.',
  threadGone: 'Cette conversation n’existe pas',
  threadGoneHint: 'Elle a été supprimée, ou elle appartient à quelqu’un d’autre.',
  unreadable: 'La conversation n’a pas pu être lue.',
  viewDetailed: 'Montrer chaque étape',
  viewSimple: 'Résumer les étapes',
  earlier: 'Messages précédents',
} as const;

/** Part of `chat.notice`. */
export const threadNotices = {
  sayTooLong:
    'Ce message est trop long pour un agent au travail. Il est de retour dans le champ de texte.',
  sayStopping:
    'L’agent est en train de s’arrêter. Votre message est de retour dans le champ de texte.',
  sayAlreadyRead: 'L’agent a déjà lu ce message.',
  sayWithdrawFailed: 'Le message n’a pas pu être repris. Réessayez dans un instant.',
  signedOut:
    'Les agents ne travaillent que pour une personne connectée. Reconnectez-vous, puis renvoyez votre message.',
  llmPreflightFailed: '{{agent}} n’est pas joignable : {{why}}',
  runStartFailed: 'L’agent n’a pas pu commencer : {{why}}',
  threadWithdrawn: 'Cette conversation n’est plus accessible.',
  unknownCommand: 'La commande « {{command}} » n’existe pas.',
  answeredAlready:
    'Cette question a déjà reçu une réponse. Votre texte est de retour dans le champ.',
  stopFailed: 'L’agent n’a pas pu être arrêté. Réessayez dans un instant.',
} as const;
