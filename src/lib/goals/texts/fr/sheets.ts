/** The sheets in which people log what they did. */
export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Noter une séance : {{name}}',
        habit: 'Noter : {{name}}',
        measure: 'Noter une mesure : {{name}}',
        milestones: 'Étape atteinte : {{name}}',
        repertoire: 'Noter une répétition : {{name}}',
      },
      sheet: {
        day: 'Jour',
        dayMissing: 'Choisissez un jour.',
        note: 'Note',
        failedAny: 'Cela n’a pas pu être enregistré. Réessayez.',
        save: 'Enregistrer',
      },
      habit: {
        sheet: { count: 'Combien de fois', countBad: 'Écrivez un nombre entier, à partir de 1.' },
      },
      measure: {
        sheet: {
          value: 'Valeur ({{unit}})',
          valueBad: 'Ce n’est pas un nombre.',
          value2Missing: 'Il manque la deuxième valeur.',
          first: 'C’est votre première mesure.',
          change: '{{delta}} depuis la dernière fois',
          same: 'Comme la dernière fois',
          better: 'dans le bon sens',
          worse: 'dans l’autre sens',
        },
      },
      milestones: { sheet: { noneLeft: 'Toutes les étapes sont atteintes.', step: 'Étape' } },
      repertoire: {
        sheet: {
          noPieces: 'Il n’y a encore rien à répéter.',
          piece: 'Morceau',
          outcome: 'Comment était-ce ?',
          ok: 'Réussi',
          failed: 'Pas encore',
        },
      },
      train: {
        sheet: {
          type: 'Séance',
          anyType: 'Sans type',
          km: 'Kilomètres',
          kmBad: 'Écrivez les kilomètres comme un nombre, jusqu’à 1000.',
          duration: 'Durée',
          durationHint: 'Minutes, ou heures et minutes comme 1:05',
          durationBad: 'Écrivez la durée comme 45 ou 1:05.',
          missing: 'Notez les kilomètres ou la durée.',
          effort: 'Effort',
          effortHint: 'De 1, très facile, à 10, à bout',
          effortBad: 'L’effort va de 1 à 10.',
        },
      },
    },
  },
} as const;
