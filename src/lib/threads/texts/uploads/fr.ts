/** Of files that somebody attaches, and of drawing on pictures. */
export default {
  chat: {
    removeFile: 'Retirer {{name}}',
    editImage: 'Dessiner sur {{name}}',
    annotateHint: 'Dessiner sur l’image',
    attachDriveFailed: 'Ce document n’a pas pu être joint : {{error}}',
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
    },
  },
  chat2: {
    edit: 'Dessiner',
    edited: 'Annotée',
    editSavedSidecar: 'Vos dessins sont conservés à côté de l’image.',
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
