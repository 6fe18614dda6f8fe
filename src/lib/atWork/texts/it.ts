import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  agents: {
    title: 'Agenti al lavoro',
    none: 'Nessun agente è al lavoro in questo momento',
    noneText: 'Quelli che lavorano per te compaiono qui: puoi vedere a che punto sono e fermarli.',
    workspace: { onThisComputer: 'Su questo computer' },
    activeCount: '{{n}} al lavoro',
    queuePosition: 'Posto {{n}} in coda',
    exceptions: '{{n}} {{n:eccezione|eccezioni}}',
    steps: '{{n}} {{n:passaggio|passaggi}}',
    thoughts: '{{n}} {{n:riflessione|riflessioni}}',
    running: 'Al lavoro',
    waiting: 'Ti aspetta',
    queued: 'In attesa',
  },
  canvas: { finished: 'Terminato' },
  common: { kill: 'Forza l’arresto', killed: 'Arresto forzato' },
  monitor: {
    title: 'Registro degli agenti',
    agentFilter: 'Agente',
    allAgents: 'Tutti gli agenti',
    levelFilter: 'Livello',
    levelAll: 'Tutti',
    level: {
      L1: 'Inizio e fine',
      L2: 'Passaggi',
      L3: 'Riflessioni',
      exception: 'Problema',
      info: 'Informazione',
    },
    eventCount: '{{n}} {{n:evento|eventi}}',
    empty: 'Ancora niente da segnalare',
    emptyText: 'Quello che fanno gli agenti compare qui man mano.',
  },
});
