/** Of files that somebody attaches, and of drawing on pictures. */
export default {
  chat: {
    removeFile: 'Retirer {{name}}',
    editImage: 'Modifier {{name}}',
    editVideo: 'Modifier {{name}}',
    openVideoEditor: 'Monter le film : couper, titrer, sous-titrer',
    annotateHint: 'Dessiner sur l’image',
    subtitles: 'Ce qu’on entend dans {{name}}',
    subtitlesFromAudio: 'Transcrire ce qu’on entend au début',
    subtitlesRunning: 'Transcription en cours',
    attachDriveFailed: 'Ce document n’a pas pu être joint : {{error}}',
    microsoftReading: 'Fichier Microsoft en route…',
    uploads: {
      list: 'Fichiers du message',
      running: 'Envoi en cours',
      failed: 'Pas envoyé',
      messageWaits: 'Votre message part dès que les fichiers sont là.',
      sendLater: 'Ne pas encore envoyer',
      unreadable: 'ce fichier ne peut pas être lu. Les dossiers ne peuvent pas être joints.',
      tooLarge: 'il dépasse {{max}}.',
      leftOut:
        'Une conversation commence avec {{max}} fichiers au plus. Ceux-ci n’ont pas été ajoutés : {{files}}',
    },
    attachMenu: {
      files: 'Fichiers',
      pictures: 'Images',
      camera: 'De vos photos, ou prise maintenant',
    },
    notice: {
      uploadFailed: '{{file}} n’a pas pu être envoyé : {{why}}',
      captionsOf: '{{file}} : « {{text}} »',
      transcriptionFailed: '{{file}} : {{why}}',
    },
  },
  chat2: {
    edit: 'Modifier',
    edited: 'Modifié',
    editSavedSidecar: 'Vos modifications sont conservées à côté du fichier.',
  },
  annotator: {
    hint: 'Dessinez sur l’image, ou posez un cadre.',
    tools: 'Outils',
    addFrame: 'Poser un cadre',
    frame: 'Cadre {{n}}',
    frameKeys: 'Les flèches le déplacent, avec Maj elles changent sa taille, Suppr l’enlève.',
    colour: 'Couleur',
    colours: {
      red: 'Rouge',
      black: 'Noir',
      blue: 'Bleu',
    },
    undo: 'Annuler',
    attach: 'Joindre au message',
    unreadable: 'L’image n’a pas pu être ouverte.',
    notKept: 'Vos dessins n’ont pas pu être conservés : {{why}}',
    drawnOn: '{{name}} (annotée)',
  },
} as const;
