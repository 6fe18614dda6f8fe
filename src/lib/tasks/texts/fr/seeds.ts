/** What the example tasks are called, and what they ask of an agent. */
export default {
  scheduler: {
    seedMailWatchName: 'Du courrier à lire',
    seedMailWatchObjective:
      'Signalez-moi les nouveaux e-mails de « {{mailbox}} » que quelqu’un m’a écrits.',
  },
  exampleTask: {
    mailMorning: {
      name: 'Le courrier du matin',
      objective:
        'Résumez les nouveaux e-mails de « {{mailbox}} », préparez des réponses à qui m’a écrit, et rangez les lettres d’information dans les dossiers permis.',
    },
    cardsToday: {
      name: 'Les cartes du jour',
      objective:
        'Dites-moi quelles cartes attendent aujourd’hui, par jeu, et combien de minutes elles prennent.',
    },
    dayAhead: {
      name: 'La journée qui vient',
      objective:
        'Dites-moi ce que la journée demande : cartes, contrôles et objectifs, en commençant par ce qui est en retard.',
    },
    yesterday: {
      name: 'Ce qui s’est passé hier',
      objective: 'Rappelez-moi les conversations d’hier, et les documents nouveaux ou modifiés.',
    },
    projectWeek: {
      name: 'La semaine de « {{project}} »',
      objective:
        'Résumez la semaine du projet « {{project}} » : ses conversations, et ses documents nouveaux ou modifiés.',
    },
    goalsWeek: {
      name: 'Où en sont mes objectifs',
      objective: 'Dites-moi où j’en suis avec chaque suivi de mes objectifs.',
    },
    missedCards: {
      name: 'Les cartes ratées',
      objective:
        'Réunissez dans un document les cartes ratées ces sept derniers jours, avec leurs réponses.',
    },
    revisionMonth: {
      name: 'Un mois de révisions',
      objective:
        'Comparez mes révisions des 30 derniers jours aux 30 précédents : les réponses, et ce que j’ai retenu.',
    },
    oldDocuments: {
      name: 'Faire de l’ordre',
      objective:
        'Listez les documents de ma bibliothèque que personne n’a modifiés depuis trois mois, pour en ranger.',
    },
    quietProjects: {
      name: 'Les projets endormis',
      objective: 'Dites-moi dans quels projets rien ne s’est passé depuis un mois.',
    },
    oldFind: {
      name: 'Une trouvaille',
      objective: 'Sortez au hasard un ancien document de ma bibliothèque.',
    },
    threeQuestions: {
      name: 'Trois questions',
      objective:
        'Mettez dans un document trois questions tirées au hasard de mes cartes, avec les réponses à la fin.',
    },
    oneThing: {
      name: 'Une seule chose',
      objective: 'Tirez au hasard une chose de ma journée, à faire maintenant.',
    },
    projectNews: {
      name: 'Du nouveau dans « {{project}} » ?',
      objective: 'Signalez-moi les documents nouveaux ou modifiés du projet « {{project}} ».',
    },
    quietDecks: {
      name: 'Les jeux oubliés',
      objective:
        'Signalez-moi les jeux dont des cartes attendent, et que je n’ai pas révisés depuis deux semaines.',
    },
    lateSteps: {
      name: 'Les étapes en retard',
      objective: 'Signalez-moi les étapes de mes objectifs dont la date est passée.',
    },
  },
} as const;
