import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  agents: {
    title: 'Agenten bei der Arbeit',
    none: 'Gerade arbeitet kein Agent',
    noneText:
      'Wer für Sie arbeitet, steht hier: Sie sehen, wie weit er ist, und können ihn stoppen.',
    workspace: { onThisComputer: 'Auf diesem Computer' },
    activeCount: '{{n}} bei der Arbeit',
    queuePosition: 'Platz {{n}} in der Warteschlange',
    exceptions: '{{n}} {{n:Ausnahme|Ausnahmen}}',
    steps: '{{n}} {{n:Schritt|Schritte}}',
    thoughts: '{{n}} {{n:Überlegung|Überlegungen}}',
    running: 'Bei der Arbeit',
    waiting: 'Wartet auf Sie',
    queued: 'Wartet',
  },
  canvas: { finished: 'Fertig' },
  common: { kill: 'Sofort stoppen', killed: 'Sofort gestoppt' },
  monitor: {
    title: 'Protokoll der Agenten',
    agentFilter: 'Agent',
    allAgents: 'Alle Agenten',
    levelFilter: 'Stufe',
    levelAll: 'Alle',
    level: {
      L1: 'Anfang und Ende',
      L2: 'Schritte',
      L3: 'Überlegungen',
      exception: 'Problem',
      info: 'Information',
    },
    eventCount: '{{n}} {{n:Ereignis|Ereignisse}}',
    empty: 'Noch nichts zu melden',
    emptyText: 'Was Agenten tun, erscheint hier, sobald es geschieht.',
  },
});
