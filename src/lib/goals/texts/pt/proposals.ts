export default {
  personalGoals: {
    proposal: {
      title: 'Proposta do coach',
      titleFor: 'Proposta do coach para «{{goal}}»',
      changes: 'Alterações propostas',
      becomes: 'passa a ser',
      subject: {
        week: '{{track}}, semana de {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Plano',
      },
      part: {
        km: 'Quilómetros',
        sessions: 'Sessões',
        focus: 'Foco',
        due: 'Dia',
        how: 'Como',
      },
      nothing: 'nada',
      more: 'e mais {{n}} {{n:alteração|alterações}}',
      replaced: 'A proposta anterior foi respondida noutro lugar. Esta é a nova.',
      stale: 'Entretanto o plano mudou. Esta proposta já não serve.',
      accept: 'Aceitar',
      decline: 'Recusar',
      accepted: 'O plano foi alterado.',
      declined: 'O plano fica como está.',
      failed: 'Não foi possível guardar a sua resposta. Tente novamente.',
      answeredElsewhere: 'A proposta já foi respondida noutro lugar.',
    },
  },
} as const;
