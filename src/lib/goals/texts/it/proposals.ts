export default {
  personalGoals: {
    proposal: {
      title: 'Proposta del coach',
      titleFor: 'Proposta del coach per «{{goal}}»',
      changes: 'Modifiche proposte',
      becomes: 'diventa',
      subject: {
        week: '{{track}}, settimana del {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Piano',
      },
      part: {
        km: 'Chilometri',
        sessions: 'Sessioni',
        focus: 'Accento',
        due: 'Giorno',
        how: 'Come',
      },
      nothing: 'niente',
      more: 'e {{n}} {{n:altra modifica|altre modifiche}}',
      replaced: 'La proposta precedente ha avuto risposta altrove. Questa è quella nuova.',
      stale: 'Da allora il piano è cambiato. Questa proposta non va più bene.',
      accept: 'Accetta',
      decline: 'Rifiuta',
      accepted: 'Il piano è cambiato.',
      declined: 'Il piano resta com’è.',
      failed: 'Non è stato possibile salvare la tua risposta. Riprova.',
      answeredElsewhere: 'La proposta ha già avuto risposta altrove.',
    },
  },
} as const;
