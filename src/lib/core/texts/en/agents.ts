import type { agents as french } from '../fr/agents.ts';
import { translationOf } from '../dictionary.ts';

export const agents = translationOf<typeof french>()({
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
  severity: {
    low: 'Minor',
    medium: 'Notable',
    high: 'Important',
  },
  ended: {
    completed: 'Finished',
    failed: 'Couldn’t finish',
    stopped: 'Stopped',
  },
  attempt: 'try {{n}}',
  continued: 'continued',
  openReport: 'Open the report',
});
