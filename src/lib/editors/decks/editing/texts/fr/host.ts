export default {
  deckEditor: {
    conflict: {
      text: 'Cette présentation a été modifiée ailleurs. Ce que vous avez fait ici n’est pas encore enregistré.',
      keepMine: 'Garder la mienne',
      openNewer: 'Ouvrir l’autre version',
      ask: 'Ouvrir l’autre version ?',
      lost: 'Ce que vous avez fait ici depuis le dernier enregistrement sera perdu.',
    },
    replaceAsk: 'Remplacer cette présentation ?',
    replaceText: 'Elle reste parmi les versions, où vous pouvez la reprendre.',
    replaceOk: 'Remplacer',
    replaceUnsaved:
      'Vos dernières modifications ne sont pas encore enregistrées. Réessayez dans un instant.',
    openAgain: 'Rouvrir la présentation',
    exportMissing:
      '{{n}} {{n:fichier n’a pas pu être obtenu et manque|fichiers n’ont pas pu être obtenus et manquent}} dans l’export.',
    exportSave: 'Enregistrer quand même',
    slideText: 'Texte de la diapositive',
    textAtCaret: 'Texte en cours de modification',
    slideCanvas: 'Diapositive {{n}} sur {{count}}',
    stripFold: 'Masquer les diapositives',
    stripActs: 'Actions pour la diapositive {{n}}',
    stripAdd: 'Ajouter après',
    stripUp: 'Monter',
    stripDown: 'Descendre',
    stripSkip: 'Ignorer en présentant',
    stripSkipped: 'Ignorée',
    stripMoved: 'Diapositive déplacée : {{n}} sur {{count}}',
  },
} as const;
