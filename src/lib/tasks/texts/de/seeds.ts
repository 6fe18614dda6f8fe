import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/seeds.ts';

export default translationOf<typeof french>()({
  scheduler: {
    seedMailWatchName: 'Post zu lesen',
    seedMailWatchObjective:
      'Melden Sie mir neue E-Mails in «{{mailbox}}», die mir jemand geschrieben hat.',
  },
  exampleTask: {
    mailMorning: {
      name: 'Die Post am Morgen',
      objective:
        'Fassen Sie die neuen E-Mails in «{{mailbox}}» zusammen, entwerfen Sie Antworten an alle, die mir geschrieben haben, und legen Sie Newsletter in den erlaubten Ordnern ab.',
    },
    cardsToday: {
      name: 'Die Karten des Tages',
      objective:
        'Sagen Sie mir, welche Karten heute fällig sind, nach Stapel, und wie viele Minuten sie brauchen.',
    },
    dayAhead: {
      name: 'Der Tag, der kommt',
      objective:
        'Sagen Sie mir, was der Tag verlangt: Karten, Tests und Ziele, Verspätetes zuerst.',
    },
    yesterday: {
      name: 'Was gestern geschah',
      objective:
        'Erinnern Sie mich an die Unterhaltungen von gestern und an neue oder geänderte Dokumente.',
    },
    projectWeek: {
      name: 'Die Woche von «{{project}}»',
      objective:
        'Fassen Sie die Woche des Projekts «{{project}}» zusammen: seine Unterhaltungen, neue und geänderte Dokumente.',
    },
    goalsWeek: {
      name: 'Wie weit meine Ziele sind',
      objective: 'Sagen Sie mir, wie weit ich bei jedem Teil meiner Ziele bin.',
    },
    missedCards: {
      name: 'Verpatzte Karten',
      objective:
        'Sammeln Sie die Karten, die ich in den letzten sieben Tagen nicht wusste, mit ihren Antworten in einem Dokument.',
    },
    revisionMonth: {
      name: 'Ein Monat Lernen',
      objective:
        'Vergleichen Sie meine letzten 30 Lerntage mit den 30 davor: die Antworten, und wie viel ich behalten habe.',
    },
    oldDocuments: {
      name: 'Aufräumen',
      objective:
        'Listen Sie die Dokumente meiner Bibliothek auf, die seit drei Monaten niemand geändert hat, damit ich aufräumen kann.',
    },
    quietProjects: {
      name: 'Stille Projekte',
      objective: 'Sagen Sie mir, in welchen Projekten seit einem Monat nichts geschehen ist.',
    },
    oldFind: {
      name: 'Ein Fundstück',
      objective: 'Ziehen Sie ein altes Dokument aus meiner Bibliothek, per Los.',
    },
    threeQuestions: {
      name: 'Drei Fragen',
      objective:
        'Schreiben Sie drei ausgeloste Fragen aus meinen Karten in ein Dokument, mit den Antworten am Schluss.',
    },
    oneThing: {
      name: 'Nur eine Sache',
      objective: 'Losen Sie eine Sache meines Tages aus, die ich jetzt tue.',
    },
    projectNews: {
      name: 'Neues in «{{project}}»?',
      objective: 'Melden Sie mir neue und geänderte Dokumente des Projekts «{{project}}».',
    },
    quietDecks: {
      name: 'Vergessene Stapel',
      objective:
        'Melden Sie mir Stapel mit fälligen Karten, die ich seit zwei Wochen nicht gelernt habe.',
    },
    lateSteps: {
      name: 'Verspätete Schritte',
      objective: 'Melden Sie mir Schritte meiner Ziele, deren Tag vorbei ist.',
    },
  },
});
