/** The composer, at the start and in a conversation. */
export default {
  chat: {
    composer: {
      start: 'Que voulez-vous faire ?',
      message: 'Écrire un message',
      say: 'Ajouter un mot pour l’agent',
      answer: 'Écrire votre réponse',
      sendAnswer: 'Envoyer la réponse',
      readOnly: 'Vous pouvez lire cette conversation, mais pas y écrire.',
      freedom: 'Modifier des fichiers',
      attach: 'Joindre',
      drop: 'Déposez vos fichiers ici',
      model: 'Modèle',
      chosenModel: 'Modèle : {{model}}',
      calibre: {
        nano: 'Nano, le plus rapide',
        flash: 'Flash, pour tous les jours',
        max: 'Max, pour les tâches difficiles',
      },
      effort: 'Temps de réflexion',
      effortLevel: { low: 'Court', medium: 'Habituel', high: 'Long' },
    },
    permAuto: 'Travailler seul',
    permAutoSub: 'L’agent modifie les fichiers sans demander.',
    permAskEdits: 'Demander avant de modifier',
    permAskEditsSub: 'L’agent demande avant de modifier un fichier.',
    signInAgain: {
      message: 'Reconnectez-vous pour envoyer ce message. Votre texte reste ici.',
      start: 'Reconnectez-vous pour commencer cette conversation. Votre texte reste ici.',
      act: 'Se reconnecter',
      failed: 'La connexion n’a pas abouti. Réessayez dans un instant.',
    },
  },
  slashMenu: { paletteLabel: 'Commandes' },
  refPalette: { anchor: 'Raccourci', noSlide: 'Aucune diapositive' },
} as const;
