import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/agents.ts';

export default translationOf<typeof french>()({
  agents: {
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
    severity: { low: 'Gering', medium: 'Mittel', high: 'Wichtig' },
    ended: { completed: 'Fertig', failed: 'Nicht fertig geworden', stopped: 'Gestoppt' },
    attempt: 'Versuch {{n}}',
    continued: 'fortgesetzt',
    openReport: 'Bericht öffnen',
  },
});
