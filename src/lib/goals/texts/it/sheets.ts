export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Annota una sessione: {{name}}',
        habit: 'Annota: {{name}}',
        measure: 'Annota una misura: {{name}}',
        milestones: 'Passaggio raggiunto: {{name}}',
        repertoire: 'Annota un esercizio: {{name}}',
      },
      sheet: {
        day: 'Giorno',
        dayMissing: 'Scegli un giorno.',
        note: 'Nota',
        failedAny: 'Non è stato possibile salvare. Riprova.',
        save: 'Salva',
      },
      habit: {
        sheet: { count: 'Quante volte', countBad: 'Scrivi un numero intero, da 1 in su.' },
      },
      measure: {
        sheet: {
          value: 'Valore ({{unit}})',
          valueBad: 'Questo non è un numero.',
          value2Missing: 'Manca il secondo valore.',
          first: 'È la tua prima misura.',
          change: '{{delta}} dall’ultima volta',
          same: 'Come l’ultima volta',
          better: 'nella direzione giusta',
          worse: 'nell’altra direzione',
        },
      },
      milestones: {
        sheet: { noneLeft: 'Tutti i passaggi sono raggiunti.', step: 'Passaggio' },
      },
      repertoire: {
        sheet: {
          noPieces: 'Non c’è ancora niente da esercitare.',
          piece: 'Brano',
          outcome: 'Com’è andata?',
          ok: 'Riuscito',
          failed: 'Non ancora',
        },
      },
      train: {
        sheet: {
          type: 'Sessione',
          anyType: 'Senza tipo',
          km: 'Chilometri',
          kmBad: 'Scrivi i chilometri come numero, fino a 1000.',
          duration: 'Durata',
          durationHint: 'Minuti, oppure ore e minuti come 1:05',
          durationBad: 'Scrivi la durata come 45 o 1:05.',
          missing: 'Annota i chilometri o la durata.',
          effort: 'Sforzo',
          effortHint: 'Da 1, molto facile, a 10, al limite',
          effortBad: 'Lo sforzo va da 1 a 10.',
        },
      },
    },
  },
} as const;
