export default {
  dvgEditor: {
    unreadableTitle: 'Ce dessin ne peut pas être lu',
    notJson: 'Son fichier est endommagé. Une version antérieure peut être rétablie.',
    notAScene:
      'Son fichier contient autre chose qu’un dessin ({{where}}). Une version antérieure peut être rétablie.',
    readFailed: 'Le service n’a pas répondu. Rien n’est perdu.',
    readAgain: 'Lire à nouveau',
    openVersions: 'Versions',
    notShownTitle: 'Ce dessin ne peut pas être affiché',
    notShownText: 'Son contenu est intact. Relisez-le ou ouvrez une version antérieure.',
    comments: {
      goto: 'Montrer la forme',
      orphan: 'Forme supprimée',
      hint: 'Choisissez une forme, puis écrivez ci-dessous.',
    },
    conflict: {
      text: 'Ce dessin a aussi été modifié ailleurs.',
      keepMine: 'Garder les deux',
      openNewer: 'Ouvrir le plus récent',
    },
  },
  textEditor: {
    upToDate: 'Tout est enregistré',
  },
  artifacts: {
    attachToMessage: 'Joindre au message',
    exportEllipsis: 'Export en cours…',
  },
} as const;
