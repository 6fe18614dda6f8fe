import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/agents.ts';

export default translationOf<typeof french>()({
  agents: {
    delegation: {
      aria: 'Delegated work',
      working: '{{done}} of {{total}} {{total:agent|agents}} finished',
      one: '{{n}} agent helped',
      many: '{{n}} agents helped',
      findingsOne: '{{n}} finding',
      findingsMany: '{{n}} findings',
      hideRows: 'Hide the agents',
      showRows: 'Show the agents',
      treeLabel: 'Agents',
    },
    openThread: 'Open its conversation',
    handedOver: 'took over',
    asks: 'Asks: {{text}}',
    severity: { low: 'Minor', medium: 'Notable', high: 'Important' },
    ended: { completed: 'Finished', failed: 'Couldn’t finish', stopped: 'Stopped' },
    attempt: 'try {{n}}',
    continued: 'continued',
    openReport: 'Open the report',
  },
});
