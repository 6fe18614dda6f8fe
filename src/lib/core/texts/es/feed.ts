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
  handedOffBy: 'Traspasado por {{assistant}}',
  commentedOn: 'Sobre «{{title}}»',
  messageMore: 'Mostrar todo',
  messageLess: 'Mostrar menos',
  messagePending: 'Enviando',
  copyMessage: 'Copiar el mensaje',
  copyAnswer: 'Copiar la respuesta',
  generating: 'Escribe la respuesta',
  inspectRunHint: 'Ver cómo surgió esta respuesta',
  previousAnswer: 'Respuesta anterior',
  nextAnswer: 'Respuesta siguiente',
  answerVariantLabel: 'Respuesta {{index}} de {{total}}',
  unreadableRow: 'Esta parte de la conversación no se puede mostrar.',
  copyCode: 'Copiar el código',
  copyCsv: 'Copiar como CSV',
  code: 'Código',
  table: 'Tabla',
  run: {
    steps: '{{n}} {{n:paso|pasos}}',
    stepsAtLeast: 'Al menos {{n}} {{n:paso|pasos}}',
    failed: '{{n}} {{n:fallido|fallidos}}',
    fold: 'mostrar u ocultar los pasos',
    kind: {
      read: '{{n}} {{n:lectura|lecturas}}',
      search: '{{n}} {{n:búsqueda|búsquedas}}',
      command: '{{n}} {{n:comando|comandos}}',
      step: '{{n}} {{n:otro|otros}}',
    },
  },
  runErrorLabel: 'Detenido antes de tiempo.',
  runErrorRelaunch: 'Empezar de nuevo',
  runErrorDetails: 'Ver qué ha pasado',
  unfinishedTurn: 'El agente se detuvo antes de responder.',
  unfinishedTurnBecause: 'El agente se detuvo antes de responder: {{cause}}.',
  unfinishedTurnGathered: 'Había reunido {{n}} {{n:elemento|elementos}}.',
  unfinishedTurnFiles: 'Archivos conservados: {{files}}.',
  unfinishedTurnAskAgain: 'Vuelve a preguntar para continuar.',
  endingCause: {
    time_limit: 'se acabó el tiempo',
    steps_spent: 'hacían falta demasiados pasos',
    no_progress: 'ya no avanzaba',
    repeated_failure: 'la misma acción fallaba una y otra vez',
    run_error: 'hubo un error',
    llm_stalled: 'el modelo dejó de responder',
    killed: 'fue interrumpido',
  },
  mutation: {
    changed: 'Ha modificado',
    undone: 'Cambio deshecho:',
    document: 'un documento',
    version: 'versión {{n}}',
  },
  chip: {
    building: 'En preparación',
    failed: 'Fallido',
    ready: 'Listo',
    site: 'Sitio',
    file: 'Archivo',
    artifact: 'Documento',
  },
  question: {
    answered: 'Respuesta: {{answer}}',
  },
});

export const flowView = translationOf<typeof frenchFlowView>()({
  openInViewer: 'Abrir el archivo',
  openInViewerAtLine: 'Abrir el archivo en la línea {{line}}',
});

export const media = translationOf<typeof frenchMedia>()({
  aiGeneratedImage: 'Imagen creada por una IA',
});

export const scheduler = translationOf<typeof frenchScheduler>()({
  newTask: 'Nueva tarea programada',
});

export const uxTransportCard = translationOf<typeof frenchUxTransportCard>()({
  stopCount: '{{n}} {{n:parada|paradas}}',
});
