import type { LibraryWords } from '../words.ts';

export const de: LibraryWords = {
  party: {
    folder: 'Strassenfest',
    letter: {
      title: 'Brief an die Nachbarn',
      text: `Liebe Nachbarinnen und Nachbarn

An einem Samstag im September gehört die Strasse uns: von 15 bis 19 Uhr, ohne Autos.

- Bringen Sie etwas zum Teilen mit, und einen Stuhl, wenn Sie einen haben.
- Autos können bis 20 Uhr auf dem Platz hinter der Schule stehen.
- Wer mithelfen kann, wirft uns einen Zettel in den Briefkasten.

Wenn es regnet, treffen wir uns in der Turnhalle.`,
    },
    table: {
      title: 'Wer bringt was',
      rows: [
        ['Was', 'Wie viel', 'Wer'],
        ['Tische', '8', 'Ruderclub'],
        ['Bänke', '16', 'Ruderclub'],
        ['Salate', '5', ''],
        ['Kuchen', '6', ''],
        ['Limonade (Liter)', '20', 'Nummer 14'],
      ],
    },
    poster: {
      title: 'Plakat',
      lines: ['Strassenfest', 'Samstag, 15 bis 19 Uhr', 'Bringen Sie etwas zum Teilen mit!'],
    },
    checklist: {
      title: 'Am Tag selbst',
      points: [
        'Absperrungen aufstellen, mit der Bewilligung daran',
        'Tische und Bänke holen',
        'Stromkabel, Abfallsäcke, Apotheke',
        'Plakat und Girlanden aufhängen',
        'Einen Weg für die Feuerwehr frei lassen',
        'Strasse wischen und Absperrungen abbauen',
      ],
    },
  },
  school: {
    folder: 'Für die Schule',
    tides: {
      title: 'Warum es zweimal am Tag Flut gibt',
      text: `Der Mond zieht am Meer, und zwar stärker, wo er näher ist.

- Auf der Seite, die zum Mond zeigt, hebt sich das Wasser ihm entgegen.
- Auf der anderen Seite ist der Zug am schwächsten, und das Wasser bleibt zurück.

So wölbt sich das Meer auf beiden Seiten, und die Erde dreht sich darunter. Jeder Ort kommt in etwa 24 Stunden und 50 Minuten an beiden Wölbungen vorbei.

**Zum Nachdenken:** Warum kommt die Flut jeden Tag fast eine Stunde später?`,
    },
    film: 'Film über die Gezeiten (englisch)',
    recording: 'Brüche vergleichen (englisch)',
    model: 'Ein Leuchtturm',
  },
  cafe: {
    folder: 'Italienisch im Café',
    phrases: { title: 'Sechs Sätze', hint: 'Lesen Sie sie laut, einen nach dem anderen.' },
    cards: {
      title: 'Lernkarten',
      hint: 'Wie sagt man das? Ein Klick dreht die Karte um.',
    },
    said: [
      'Guten Tag!',
      'Einen Kaffee, bitte.',
      'Die Rechnung, bitte.',
      'Wie viel kostet das?',
      'Wo ist der Bahnhof?',
      'Vielen Dank!',
    ],
  },
};
