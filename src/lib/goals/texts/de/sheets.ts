export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Einheit festhalten: {{name}}',
        habit: 'Festhalten: {{name}}',
        measure: 'Messwert festhalten: {{name}}',
        milestones: 'Schritt erreicht: {{name}}',
        repertoire: 'Übung festhalten: {{name}}',
      },
      sheet: {
        day: 'Tag',
        dayMissing: 'Wählen Sie einen Tag.',
        note: 'Notiz',
        failedAny: 'Das konnte nicht gespeichert werden. Versuchen Sie es noch einmal.',
        save: 'Speichern',
      },
      habit: {
        sheet: { count: 'Wie oft', countBad: 'Schreiben Sie eine ganze Zahl ab 1.' },
      },
      measure: {
        sheet: {
          value: 'Wert ({{unit}})',
          valueBad: 'Das ist keine Zahl.',
          value2Missing: 'Der zweite Wert fehlt.',
          first: 'Das ist Ihr erster Messwert.',
          change: '{{delta}} seit dem letzten Mal',
          same: 'Wie beim letzten Mal',
          better: 'in die richtige Richtung',
          worse: 'in die andere Richtung',
        },
      },
      milestones: { sheet: { noneLeft: 'Alle Schritte sind erreicht.', step: 'Schritt' } },
      repertoire: {
        sheet: {
          noPieces: 'Es gibt noch nichts zu üben.',
          piece: 'Stück',
          outcome: 'Wie ging es?',
          ok: 'Gelungen',
          failed: 'Noch nicht',
        },
      },
      train: {
        sheet: {
          type: 'Einheit',
          anyType: 'Ohne Art',
          km: 'Kilometer',
          kmBad: 'Schreiben Sie die Kilometer als Zahl bis 1000.',
          duration: 'Dauer',
          durationHint: 'Minuten, oder Stunden und Minuten wie 1:05',
          durationBad: 'Schreiben Sie die Dauer wie 45 oder 1:05.',
          missing: 'Halten Sie die Kilometer oder die Dauer fest.',
          effort: 'Anstrengung',
          effortHint: 'Von 1, sehr leicht, bis 10, alles gegeben',
          effortBad: 'Die Anstrengung geht von 1 bis 10.',
        },
      },
    },
  },
} as const;
