import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    liveWork: {
      stopAgent: 'Parar',
      stopAgentConfirm: 'Parar este agente',
      retry: 'Entrega a mesma tarefa a um novo agente',
      retryFailed: 'Não foi possível iniciar a tarefa de novo. Tente novamente daqui a pouco.',
      pageStopAsked: 'O agente para assim que acabar o que está a fazer.',
      pageStopFailed: 'Não foi possível parar o agente. Tente novamente daqui a pouco.',
      hereRunning: '{{n}} {{n:agente trabalha|agentes trabalham}} aqui',
      agentsOne: '1 agente',
      agents: '{{n}} agentes',
      foldName: '{{name}} × {{n}}',
      panelHead: '{{running}} de {{total}} {{total:agente|agentes}} a trabalhar',
      panelHeadIdle: '{{total}} {{total:agente|agentes}}',
      filterLabel: 'Agentes mostrados',
      filterRunning: 'Em curso',
      filterDone: 'Concluídos',
      filterFailed: 'Interrompidos',
      filterAll: 'Todos',
      panelEmpty: 'Ainda nenhum agente ajudou aqui.',
      close: 'Fechar o trabalho deste agente',
      views: 'O que é mostrado',
      steps: 'Passos',
      report: 'Relatório',
      noReport: 'Este agente não deixou nenhum relatório.',
      reportToCome: 'O relatório chega quando o agente terminar.',
      reportUnread: 'Não foi possível ler o relatório.',
      unread: 'Não foi possível ler o trabalho deste agente.',
      say: 'Dizer algo a este agente',
      said: 'Mensagem enviada: {{text}}',
      saidTooLate: 'O agente terminou antes de poder ler a mensagem.',
      sayFailed: 'A mensagem não passou. Tente novamente daqui a pouco.',
    },
  },
});
