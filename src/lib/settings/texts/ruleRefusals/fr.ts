/** What is wrong with the text of a rule, wherever one is written. */
export default {
  interrupt: {
    ruleRefusal: {
      syntax: 'Écrivez le nom de l’outil, puis entre parenthèses ce à quoi la règle s’applique.',
      unescapedParenthesis:
        'Une parenthèse qui fait partie du texte s’écrit avec une barre oblique inverse : \\( ou \\).',
      emptyPrefix: 'Écrivez au moins un mot avant « :* ».',
      hostFormat: 'Écrivez « domain: », puis un nom de domaine, par exemple domain:example.org.',
      recipientFormat: 'Écrivez « to: », puis une adresse e-mail, par exemple to:ada@example.org.',
      perCallTool:
        'Cette action demande votre accord chaque fois. Vous pouvez seulement la refuser d’avance.',
      mailNeedsRecipient: 'Dites à qui l’agent peut écrire, par exemple (to:ada@example.org).',
      otherTool: 'Gardez au début le nom de l’outil dont il est question ici.',
    },
  },
} as const;
