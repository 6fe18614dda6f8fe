import type { agents as french } from '../fr/agents.ts';
import { translationOf } from '../dictionary.ts';

export const agents = translationOf<typeof french>()({
  delegation: {
    aria: 'Übertragene Arbeit',
    working: '{{done}} von {{total}} {{total:Agent|Agenten}} fertig',
    one: '{{n}} Agent hat geholfen',
    many: '{{n}} Agenten haben geholfen',
    findingsOne: '{{n}} Befund',
    findingsMany: '{{n}} Befunde',
    hideRows: 'Agenten ausblenden',
    showRows: 'Agenten anzeigen',
    treeLabel: 'Agenten',
  },
  openThread: 'Unterhaltung öffnen',
  handedOver: 'hat übernommen',
  asks: 'Fragt: {{text}}',
  severity: {
    low: 'Gering',
    medium: 'Mittel',
    high: 'Wichtig',
  },
  ended: {
    completed: 'Fertig',
    failed: 'Nicht fertig geworden',
    stopped: 'Gestoppt',
  },
  attempt: 'Versuch {{n}}',
  continued: 'fortgesetzt',
  openReport: 'Bericht öffnen',
});
