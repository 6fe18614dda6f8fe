export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Registar uma sessão: {{name}}',
        habit: 'Registar: {{name}}',
        measure: 'Registar uma medição: {{name}}',
        milestones: 'Passo alcançado: {{name}}',
        repertoire: 'Registar uma prática: {{name}}',
      },
      sheet: {
        day: 'Dia',
        dayMissing: 'Escolha um dia.',
        note: 'Nota',
        failedAny: 'Não foi possível guardar. Tente novamente.',
        save: 'Guardar',
      },
      habit: {
        sheet: { count: 'Quantas vezes', countBad: 'Escreva um número inteiro a partir de 1.' },
      },
      measure: {
        sheet: {
          value: 'Valor ({{unit}})',
          valueBad: 'Isto não é um número.',
          value2Missing: 'Falta o segundo valor.',
          first: 'É a sua primeira medição.',
          change: '{{delta}} desde a última vez',
          same: 'Como da última vez',
          better: 'na direção certa',
          worse: 'na outra direção',
        },
      },
      milestones: {
        sheet: { noneLeft: 'Todos os passos foram alcançados.', step: 'Passo' },
      },
      repertoire: {
        sheet: {
          noPieces: 'Ainda não há nada para praticar.',
          piece: 'Peça',
          outcome: 'Como correu?',
          ok: 'Correu bem',
          failed: 'Ainda não',
        },
      },
      train: {
        sheet: {
          type: 'Sessão',
          anyType: 'Sem tipo',
          km: 'Quilómetros',
          kmBad: 'Escreva os quilómetros como número, até 1000.',
          duration: 'Duração',
          durationHint: 'Minutos, ou horas e minutos como 1:05',
          durationBad: 'Escreva a duração como 45 ou 1:05.',
          missing: 'Registe os quilómetros ou a duração.',
          effort: 'Esforço',
          effortHint: 'De 1, muito fácil, a 10, no limite',
          effortBad: 'O esforço vai de 1 a 10.',
        },
      },
    },
  },
} as const;
