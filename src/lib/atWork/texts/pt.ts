import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  agents: {
    title: 'Agentes a trabalhar',
    none: 'Nenhum agente está a trabalhar neste momento',
    noneText: 'Os que trabalham para si aparecem aqui: pode ver em que ponto estão e pará-los.',
    workspace: { onThisComputer: 'Neste computador' },
    activeCount: '{{n}} a trabalhar',
    queuePosition: 'Lugar {{n}} na fila',
    exceptions: '{{n}} {{n:exceção|exceções}}',
    steps: '{{n}} {{n:passo|passos}}',
    thoughts: '{{n}} {{n:reflexão|reflexões}}',
    running: 'A trabalhar',
    waiting: 'À sua espera',
    queued: 'Em espera',
  },
  canvas: { finished: 'Concluído' },
  common: { kill: 'Forçar a paragem', killed: 'Paragem forçada' },
  monitor: {
    title: 'Registo dos agentes',
    agentFilter: 'Agente',
    allAgents: 'Todos os agentes',
    levelFilter: 'Nível',
    levelAll: 'Todos',
    level: {
      L1: 'Início e fim',
      L2: 'Passos',
      L3: 'Reflexões',
      exception: 'Problema',
      info: 'Informação',
    },
    eventCount: '{{n}} {{n:evento|eventos}}',
    empty: 'Nada a assinalar por agora',
    emptyText: 'O que os agentes fazem aparece aqui à medida que acontece.',
  },
});
