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
  handedOffBy: 'Passato da {{assistant}}',
  commentedOn: 'Su «{{title}}»',
  messageMore: 'Mostra tutto',
  messageLess: 'Mostra meno',
  messagePending: 'Invio in corso',
  copyMessage: 'Copia il messaggio',
  copyAnswer: 'Copia la risposta',
  generating: 'Sta scrivendo la risposta',
  inspectRunHint: 'Guarda come è nata questa risposta',
  previousAnswer: 'Risposta precedente',
  nextAnswer: 'Risposta successiva',
  answerVariantLabel: 'Risposta {{index}} di {{total}}',
  unreadableRow: 'Questa parte della conversazione non può essere mostrata.',
  copyCode: 'Copia il codice',
  copyCsv: 'Copia come CSV',
  code: 'Codice',
  table: 'Tabella',
  run: {
    steps: '{{n}} {{n:passo|passi}}',
    stepsAtLeast: 'Almeno {{n}} {{n:passo|passi}}',
    failed: '{{n}} {{n:non riuscito|non riusciti}}',
    fold: 'mostra o nascondi i passi',
    kind: {
      read: '{{n}} {{n:lettura|letture}}',
      search: '{{n}} {{n:ricerca|ricerche}}',
      command: '{{n}} {{n:comando|comandi}}',
      step: '{{n}} {{n:altro|altri}}',
    },
  },
  runErrorLabel: 'Interrotto prima della fine.',
  runErrorRelaunch: 'Ricomincia',
  runErrorDetails: 'Guarda che cosa è successo',
  unfinishedTurn: 'L’agente si è fermato prima di rispondere.',
  unfinishedTurnBecause: 'L’agente si è fermato prima di rispondere: {{cause}}.',
  unfinishedTurnGathered: 'Aveva raccolto {{n}} {{n:elemento|elementi}}.',
  unfinishedTurnFiles: 'File conservati: {{files}}.',
  unfinishedTurnAskAgain: 'Chiedi di nuovo per continuare.',
  endingCause: {
    time_limit: 'il tempo era scaduto',
    steps_spent: 'servivano troppi passi',
    no_progress: 'non faceva più progressi',
    repeated_failure: 'la stessa azione continuava a fallire',
    run_error: 'si è verificato un errore',
    llm_stalled: 'il modello non rispondeva più',
    killed: 'è stato interrotto',
  },
  mutation: {
    changed: 'Ha modificato',
    undone: 'Modifica annullata:',
    document: 'un documento',
    version: 'versione {{n}}',
  },
  chip: {
    building: 'In preparazione',
    failed: 'Non riuscito',
    ready: 'Pronto',
    site: 'Sito',
    file: 'File',
    artifact: 'Documento',
  },
  question: {
    answered: 'Risposta: {{answer}}',
  },
});

export const flowView = translationOf<typeof frenchFlowView>()({
  openInViewer: 'Apri il file',
  openInViewerAtLine: 'Apri il file alla riga {{line}}',
});

export const media = translationOf<typeof frenchMedia>()({
  aiGeneratedImage: 'Immagine creata da un’IA',
});

export const scheduler = translationOf<typeof frenchScheduler>()({
  newTask: 'Nuova attività pianificata',
});

export const uxTransportCard = translationOf<typeof frenchUxTransportCard>()({
  stopCount: '{{n}} {{n:fermata|fermate}}',
});
