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
  handedOffBy: 'Transmitido por {{assistant}}',
  commentedOn: 'Sobre «{{title}}»',
  messageMore: 'Mostrar tudo',
  messageLess: 'Mostrar menos',
  messagePending: 'A enviar',
  copyMessage: 'Copiar a mensagem',
  copyAnswer: 'Copiar a resposta',
  generating: 'A escrever a resposta',
  inspectRunHint: 'Ver como surgiu esta resposta',
  previousAnswer: 'Resposta anterior',
  nextAnswer: 'Resposta seguinte',
  answerVariantLabel: 'Resposta {{index}} de {{total}}',
  unreadableRow: 'Não é possível mostrar esta parte da conversa.',
  copyCode: 'Copiar o código',
  copyCsv: 'Copiar como CSV',
  code: 'Código',
  table: 'Tabela',
  run: {
    steps: '{{n}} {{n:passo|passos}}',
    stepsAtLeast: 'Pelo menos {{n}} {{n:passo|passos}}',
    failed: '{{n}} {{n:falhado|falhados}}',
    fold: 'mostrar ou ocultar os passos',
    kind: {
      read: '{{n}} {{n:leitura|leituras}}',
      search: '{{n}} {{n:pesquisa|pesquisas}}',
      command: '{{n}} {{n:comando|comandos}}',
      step: '{{n}} {{n:outro|outros}}',
    },
  },
  runErrorLabel: 'Parou antes do fim.',
  runErrorRelaunch: 'Recomeçar',
  runErrorDetails: 'Ver o que aconteceu',
  unfinishedTurn: 'O agente parou antes de responder.',
  unfinishedTurnBecause: 'O agente parou antes de responder: {{cause}}.',
  unfinishedTurnGathered: 'Tinha reunido {{n}} {{n:elemento|elementos}}.',
  unfinishedTurnFiles: 'Ficheiros conservados: {{files}}.',
  unfinishedTurnAskAgain: 'Para continuar, é só perguntar de novo.',
  endingCause: {
    time_limit: 'o tempo esgotou-se',
    steps_spent: 'eram precisos demasiados passos',
    no_progress: 'já não avançava',
    repeated_failure: 'a mesma ação falhava sempre',
    run_error: 'ocorreu um erro',
    llm_stalled: 'o modelo deixou de responder',
    killed: 'foi interrompido',
  },
  mutation: {
    changed: 'Modificou',
    undone: 'Alteração anulada:',
    document: 'um documento',
    version: 'versão {{n}}',
  },
  chip: {
    building: 'Em preparação',
    failed: 'Falhou',
    ready: 'Pronto',
    site: 'Site',
    file: 'Ficheiro',
    artifact: 'Documento',
  },
  question: {
    answered: 'Resposta: {{answer}}',
  },
});

export const flowView = translationOf<typeof frenchFlowView>()({
  openInViewer: 'Abrir o ficheiro',
  openInViewerAtLine: 'Abrir o ficheiro na linha {{line}}',
});

export const media = translationOf<typeof frenchMedia>()({
  aiGeneratedImage: 'Imagem criada por uma IA',
});

export const scheduler = translationOf<typeof frenchScheduler>()({
  newTask: 'Nova tarefa agendada',
});

export const uxTransportCard = translationOf<typeof frenchUxTransportCard>()({
  stopCount: '{{n}} {{n:paragem|paragens}}',
});
