import type { Demonstration } from './demonstration.ts';

export const de: Demonstration = {
  conversations: [
    {
      title: 'Worum kann ich hier bitten?',
      question: 'Worum kann ich hier bitten?',
      answer: `Zum Beispiel darum. Klicken Sie eine Bitte an, dann steht sie im Textfeld:

{{requests}}

Diese Unterhaltung und die drei Projekte kamen als Beispiele mit Ihrem Konto. Ändern Sie daran, was Sie möchten.`,
    },
  ],
  projects: [
    {
      name: 'Italienisch für die Ferien',
      description: 'Genug, um zu bestellen, nach dem Weg zu fragen und sich richtig zu bedanken.',
      customInstructions:
        'Schreiben Sie kurze Sätze. Korrigieren Sie meine Fehler, und schliessen Sie mit einer kleinen Übung.',
      conversations: [
        {
          title: 'Im Café bestellen',
          question:
            'Wie bestelle ich einen Kaffee und ein Gipfeli, ohne wie ein Reiseführer zu klingen?',
          answer: `Kurz, so wie alle an der Theke:

> Un caffè e un cornetto, per favore.

Ein *caffè* ist immer ein Espresso. Mit Milch heisst er *cappuccino*.

**Jetzt Sie:** Wie würden Sie um die Rechnung bitten?`,
        },
        {
          title: 'Essere oder stare?',
          question: 'Wann sagt man «sono» und wann «sto»?',
          answer: `*Essere* sagt, was jemand oder etwas ist: **sono stanca**, ich bin müde.

*Stare* sagt, wie es einem geht oder was man gerade tut: **sto bene**, es geht mir gut; **sto leggendo**, ich lese gerade.

**Jetzt Sie:** «Ich bin in Rom und esse gerade ein Eis.»`,
        },
      ],
    },
    {
      name: 'Strassenfest',
      description: 'Ein Nachmittag im September, für alle, die in der Strasse wohnen.',
      customInstructions:
        'Wir sind sechs Freiwillige mit wenig Zeit. Schlagen Sie zuerst den einfachsten Weg vor.',
      conversations: [
        {
          title: 'Was zuerst zu klären ist',
          question: 'Wir sind zu sechst und haben noch drei Wochen. Was klären wir zuerst?',
          answer: `Drei Dinge, an denen alles andere hängt:

1. **Die Bewilligung.** Fragen Sie noch diese Woche die Gemeinde, ob die Strasse gesperrt werden darf; die Antwort kann zehn Tage dauern.
2. **Tische und Bänke.** Ein Verein im Ort hat sicher welche. Wer kennt wen?
3. **Ein Blatt in jeden Briefkasten:** Datum, Uhrzeit und «Bringen Sie etwas zum Teilen mit».

Musik, Spiele und Dekoration haben bis nächste Woche Zeit.`,
        },
      ],
    },
  ],
};
