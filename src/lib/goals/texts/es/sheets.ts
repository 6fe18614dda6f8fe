export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Anotar una sesión: {{name}}',
        habit: 'Anotar: {{name}}',
        measure: 'Anotar una medida: {{name}}',
        milestones: 'Paso alcanzado: {{name}}',
        repertoire: 'Anotar una práctica: {{name}}',
      },
      sheet: {
        day: 'Día',
        dayMissing: 'Elige un día.',
        note: 'Nota',
        failedAny: 'No se ha podido guardar. Vuelve a intentarlo.',
        save: 'Guardar',
      },
      habit: {
        sheet: { count: 'Cuántas veces', countBad: 'Escribe un número entero a partir de 1.' },
      },
      measure: {
        sheet: {
          value: 'Valor ({{unit}})',
          valueBad: 'Esto no es un número.',
          value2Missing: 'Falta el segundo valor.',
          first: 'Es tu primera medida.',
          change: '{{delta}} desde la última vez',
          same: 'Igual que la última vez',
          better: 'en la buena dirección',
          worse: 'en la otra dirección',
        },
      },
      milestones: { sheet: { noneLeft: 'Todos los pasos están alcanzados.', step: 'Paso' } },
      repertoire: {
        sheet: {
          noPieces: 'Todavía no hay nada que practicar.',
          piece: 'Pieza',
          outcome: '¿Cómo ha ido?',
          ok: 'Ha salido bien',
          failed: 'Todavía no',
        },
      },
      train: {
        sheet: {
          type: 'Sesión',
          anyType: 'Sin tipo',
          km: 'Kilómetros',
          kmBad: 'Escribe los kilómetros como número, hasta 1000.',
          duration: 'Duración',
          durationHint: 'Minutos, u horas y minutos como 1:05',
          durationBad: 'Escribe la duración como 45 o 1:05.',
          missing: 'Anota los kilómetros o la duración.',
          effort: 'Esfuerzo',
          effortHint: 'De 1, muy fácil, a 10, al límite',
          effortBad: 'El esfuerzo va de 1 a 10.',
        },
      },
    },
  },
} as const;
