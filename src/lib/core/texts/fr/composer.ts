/** The composer; it is part of the group `chat`. */
export const composer = {
  composer: {
    start: 'Que voulez-vous faire ?',
    message: 'Écrire un message',
    say: 'Ajouter un mot pour l’agent',
    answer: 'Écrire votre réponse',
    sendAnswer: 'Envoyer la réponse',
    readOnly: 'Vous pouvez lire cette conversation, mais pas y écrire.',
    freedom: 'Modifier des fichiers',
    model: 'Modèle',
    chosenModel: 'Modèle : {{model}}',
    calibre: {
      nano: 'Nano, le plus rapide',
      flash: 'Flash, pour tous les jours',
      max: 'Max, pour les tâches difficiles',
    },
    effort: 'Temps de réflexion',
    effortLevel: {
      low: 'Court',
      medium: 'Habituel',
      high: 'Long',
    },
    memory: {
      title: 'Souvenirs dans cette conversation',
      on: 'Utiliser et compléter',
      off: 'Ne pas utiliser',
      offInSettings: 'La mémoire est désactivée dans vos réglages.',
      heldBy: '{{who}} les a désactivés pour cette conversation.',
    },
  },
  meters: {
    context: 'Place restante',
    contextTitle: 'Ce que l’agent peut garder en tête',
    contextFresh: 'tout est libre',
    valueFree: '{{percent}} %',
    contextLeft: '{{name}} : {{percent}} %',
    contextTokens: '{{used}} tokens utilisés sur {{window}}',
  },
  signInAgain: {
    message: 'Reconnectez-vous pour envoyer ce message. Votre texte reste ici.',
    start: 'Reconnectez-vous pour commencer cette conversation. Votre texte reste ici.',
    act: 'Se reconnecter',
    failed: 'La connexion n’a pas abouti. Réessayez dans un instant.',
  },
} as const;

export const slashMenu = {
  paletteLabel: 'Commandes',
} as const;
