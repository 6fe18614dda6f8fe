import type {
  feedRows as frenchFeedRows,
  flowView as frenchFlowView,
  media as frenchMedia,
  scheduler as frenchScheduler,
  uxTransportCard as frenchUxTransportCard,
} from '../fr/feed.ts';
import { translationOf } from '../dictionary.ts';
import { report, webCrawl } from './webWork.ts';

export const feedRows = translationOf<typeof frenchFeedRows>()({
  report,
  webCrawl,
  handedOffBy: 'Übergeben von {{assistant}}',
  commentedOn: 'Zu «{{title}}»',
  messageMore: 'Alles anzeigen',
  messageLess: 'Weniger anzeigen',
  messagePending: 'Wird gesendet',
  copyMessage: 'Nachricht kopieren',
  copyAnswer: 'Antwort kopieren',
  generating: 'Schreibt die Antwort',
  inspectRunHint: 'Ansehen, wie diese Antwort entstand',
  previousAnswer: 'Vorherige Antwort',
  nextAnswer: 'Nächste Antwort',
  answerVariantLabel: 'Antwort {{index}} von {{total}}',
  unreadableRow: 'Dieser Teil der Unterhaltung kann nicht angezeigt werden.',
  copyCode: 'Code kopieren',
  copyCsv: 'Als CSV kopieren',
  code: 'Code',
  table: 'Tabelle',
  run: {
    steps: '{{n}} {{n:Schritt|Schritte}}',
    stepsAtLeast: 'Mindestens {{n}} {{n:Schritt|Schritte}}',
    failed: '{{n}} fehlgeschlagen',
    fold: 'Schritte ein- oder ausblenden',
    kind: {
      read: '{{n}}-mal gelesen',
      search: '{{n}}-mal gesucht',
      command: '{{n}} {{n:Befehl|Befehle}}',
      step: '{{n}} {{n:weiterer|weitere}}',
    },
  },
  runErrorLabel: 'Vorzeitig beendet.',
  runErrorRelaunch: 'Neu starten',
  runErrorDetails: 'Ansehen, was passiert ist',
  unfinishedTurn: 'Der Agent hat aufgehört, bevor er geantwortet hat.',
  unfinishedTurnBecause: 'Der Agent hat aufgehört, bevor er geantwortet hat: {{cause}}.',
  unfinishedTurnGathered:
    'Bis dahin {{n:war|waren}} {{n}} {{n:Ergebnis|Ergebnisse}} zusammengetragen.',
  unfinishedTurnFiles: 'Aufbewahrte Dateien: {{files}}.',
  unfinishedTurnAskAgain: 'Fragen Sie noch einmal, um fortzufahren.',
  endingCause: {
    time_limit: 'die Zeit war um',
    steps_spent: 'es hätte zu viele Schritte gebraucht',
    no_progress: 'es ging nicht mehr voran',
    repeated_failure: 'dieselbe Aktion schlug immer wieder fehl',
    run_error: 'es gab einen Fehler',
    llm_stalled: 'das Modell hat nicht mehr geantwortet',
    killed: 'er wurde unterbrochen',
  },
  mutation: {
    changed: 'Geändert:',
    undone: 'Änderung rückgängig gemacht:',
    document: 'ein Dokument',
    version: 'Version {{n}}',
  },
  chip: {
    building: 'In Vorbereitung',
    failed: 'Fehlgeschlagen',
    ready: 'Bereit',
    site: 'Website',
    file: 'Datei',
    artifact: 'Dokument',
  },
  question: {
    answered: 'Antwort: {{answer}}',
  },
});

export const flowView = translationOf<typeof frenchFlowView>()({
  openInViewer: 'Datei öffnen',
  openInViewerAtLine: 'Datei bei Zeile {{line}} öffnen',
});

export const media = translationOf<typeof frenchMedia>()({
  aiGeneratedImage: 'Von einer KI erzeugtes Bild',
});

export const scheduler = translationOf<typeof frenchScheduler>()({
  newTask: 'Neue geplante Aufgabe',
});

export const uxTransportCard = translationOf<typeof frenchUxTransportCard>()({
  stopCount: '{{n}} {{n:Haltestelle|Haltestellen}}',
});
