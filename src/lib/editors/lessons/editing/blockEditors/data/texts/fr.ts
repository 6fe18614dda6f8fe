export default {
  dataEditor: {
    phTitle: 'Titre (facultatif)',
    phCaption: 'Légende (facultative)',
    diagramText: 'Texte du schéma',
    notDrawn: 'Ce texte ne se laisse pas encore dessiner.',
    notDrawnLine: 'Ce texte ne se laisse pas encore dessiner : regardez la ligne {{line}}.',
    signOf: 'Signe, ligne {{row}}, colonne {{column}}',
    signs: {
      none: 'Sans signe',
      positive: 'Oui',
      negative: 'Non',
      warning: 'Attention',
      info: 'À savoir',
    },
    space: 'Espace',
    spaces: { s: 'Petit', m: 'Moyen', l: 'Grand' },
    phContinue: 'Continuer',
    seconds: 'Secondes d’attente',
    phNumber: 'Numéro',
    phSectionTitle: 'Titre',
    phBlurb: 'De quoi il s’agit (facultatif)',
  },
} as const;
