import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Leere Seite',
    about: 'Ein Titel und eine leere Zeile.',
    sections: [['', '']],
  },
  explain: {
    name: 'Etwas erklären',
    about: 'Ein Ziel, ein Gedanke, ein Beispiel und das Wichtigste.',
    sections: [
      [
        'Worum geht es?',
        'Sagen Sie in zwei Sätzen, warum das zehn Minuten wert ist.',
        'Nach dieser Lektion kann man …',
      ],
      [
        'Der Gedanke',
        'Erklären Sie den Gedanken in Alltagsworten.',
        'Ein Beispiel',
        'Erzählen Sie einen Fall, den es wirklich gibt.',
      ],
      ['Das Wichtigste', 'Was bleiben soll, in einem Satz.'],
    ],
  },
  howTo: {
    name: 'Anleitung',
    about: 'Was man braucht, dann ein Schritt nach dem anderen.',
    sections: [
      ['Bevor es losgeht', 'Nennen Sie, was bereitliegen muss und wie lange es dauert.'],
      [
        'Schritt für Schritt',
        'Erster Schritt',
        'Sagen Sie, was zu tun ist, und woran man sieht, dass es geklappt hat.',
        'Zweiter Schritt',
        'Ein Handgriff je Schritt: So kommt man besser mit.',
      ],
      ['Wenn es nicht klappt', 'Der häufigste Fehler, und wie man ihn behebt.'],
    ],
  },
  case: {
    name: 'Fallbeispiel',
    about: 'Eine Situation, eine Frage und was man daraus lernt.',
    sections: [
      [
        'Was geschehen ist',
        'Beginnen Sie mit der Person und dem Ort.',
        'Erzählen Sie der Reihe nach, ohne zu urteilen.',
      ],
      ['Was würden Sie tun?', 'Stellen Sie hier die Frage, auf die es keine fertige Antwort gibt.'],
      [
        'Was man daraus lernt',
        'Sagen Sie, was geholfen hat und was man anders machen würde.',
        'Ein Satz von jemandem, der dabei war.',
      ],
    ],
  },
  memo: {
    name: 'Merkblatt',
    about: 'Ein Thema auf einen Blick, in zwei Minuten wiederholt.',
    sections: [
      ['In einem Satz', 'Sagen Sie das Wichtigste wie zu einem Freund.'],
      [
        'Wichtige Wörter',
        'Erstes Wort',
        'Was es bedeutet, in einer Zeile.',
        'Zweites Wort',
        'Was es bedeutet, in einer Zeile.',
      ],
      ['Zum Weiterlesen', 'Nennen Sie ein Buch, eine Seite oder jemanden, den man fragen kann.'],
    ],
  },
} satisfies TemplateWords;
