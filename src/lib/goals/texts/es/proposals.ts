export default {
  personalGoals: {
    proposal: {
      title: 'Propuesta del coach',
      titleFor: 'Propuesta del coach para «{{goal}}»',
      changes: 'Cambios propuestos',
      becomes: 'pasa a ser',
      subject: {
        week: '{{track}}, semana del {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Plan',
      },
      part: {
        km: 'Kilómetros',
        sessions: 'Sesiones',
        focus: 'Énfasis',
        due: 'Día',
        how: 'Cómo',
      },
      nothing: 'nada',
      more: 'y {{n}} {{n:cambio|cambios}} más',
      replaced: 'La propuesta anterior se respondió en otro lugar. Esta es la nueva.',
      stale: 'El plan ha cambiado desde entonces. Esta propuesta ya no encaja.',
      accept: 'Aceptar',
      decline: 'Rechazar',
      accepted: 'El plan ha cambiado.',
      declined: 'El plan queda como está.',
      failed: 'No se ha podido guardar tu respuesta. Vuelve a intentarlo.',
      answeredElsewhere: 'La propuesta ya se respondió en otro lugar.',
    },
  },
} as const;
