export default {
  personalGoals: {
    proposal: {
      title: 'Vorschlag des Coachs',
      titleFor: 'Vorschlag des Coachs für «{{goal}}»',
      changes: 'Vorgeschlagene Änderungen',
      becomes: 'wird zu',
      subject: {
        week: '{{track}}, Woche vom {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Plan',
      },
      part: {
        km: 'Kilometer',
        sessions: 'Einheiten',
        focus: 'Schwerpunkt',
        due: 'Tag',
        how: 'Wie',
      },
      nothing: 'nichts',
      more: 'und {{n}} weitere {{n:Änderung|Änderungen}}',
      replaced: 'Der frühere Vorschlag wurde anderswo beantwortet. Das ist der neue.',
      stale: 'Der Plan hat sich seither geändert. Dieser Vorschlag passt nicht mehr.',
      accept: 'Annehmen',
      decline: 'Ablehnen',
      accepted: 'Der Plan ist geändert.',
      declined: 'Der Plan bleibt, wie er ist.',
      failed: 'Ihre Antwort konnte nicht gespeichert werden. Versuchen Sie es noch einmal.',
      answeredElsewhere: 'Der Vorschlag wurde schon anderswo beantwortet.',
    },
  },
} as const;
