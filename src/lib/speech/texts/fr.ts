export default {
  chat: {
    dictation: {
      asking: 'Autorisez le microphone',
      listening: 'Je vous écoute',
      elsewhere: 'Dictée pour une autre conversation',
      writing: 'Vos paroles sont mises par écrit…',
      fault: {
        refused:
          'Le microphone est bloqué. Autorisez-le pour cette page dans votre navigateur, puis réessayez.',
        noMicrophone: 'Aucun microphone n’est utilisable. Branchez-en un, puis réessayez.',
        unheard:
          'Rien n’a été entendu. Vérifiez votre microphone, puis parlez un peu plus longtemps.',
        cut: 'Un passage était trop long : sa fin n’a pas été écrite.',
        lost: 'Une partie de vos paroles n’a pas pu être écrite. Elle manque à l’endroit marqué […].',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'Le son dure plus de {{minutes}} minutes.',
      noAudio: 'On n’y entend personne parler.',
      unavailable: 'La transcription n’est pas disponible pour l’instant. Réessayez plus tard.',
      failed: 'Le son n’a pas pu être transcrit.',
    },
  },
} as const;
