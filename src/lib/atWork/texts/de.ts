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
    running: 'Bei der Arbeit',
    queued: 'Wartet',
  },
  canvas: { finished: 'Fertig' },
  common: { kill: 'Sofort beenden', killed: 'Sofort beendet' },
  monitor: {
    title: 'Protokoll der Agenten',
    agentFilter: 'Agent',
    allAgents: 'Alle Agenten',
    levelFilter: 'Stufe',
    levelAll: 'Alle',
    eventCount: '{{n}} {{n:Ereignis|Ereignisse}}',
    empty: 'Noch nichts zu melden',
    emptyText: 'Was Agenten tun, erscheint hier, sobald es geschieht.',
  },
});
