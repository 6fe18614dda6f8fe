import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/agents.ts';

export default translationOf<typeof french>()({
  agents: {
    delegation: {
      aria: 'Lavoro affidato',
      working: '{{done}} di {{total}} {{total:agente ha finito|agenti hanno finito}}',
      one: '{{n}} agente ha aiutato',
      many: '{{n}} agenti hanno aiutato',
      findingsOne: '{{n}} riscontro',
      findingsMany: '{{n}} riscontri',
      hideRows: 'Nascondi gli agenti',
      showRows: 'Mostra gli agenti',
      treeLabel: 'Agenti',
    },
    openThread: 'Apri la sua conversazione',
    handedOver: 'è subentrato',
    asks: 'Chiede: {{text}}',
    severity: { low: 'Lieve', medium: 'Rilevante', high: 'Importante' },
    ended: { completed: 'Ha finito', failed: 'Non ha potuto finire', stopped: 'Fermato' },
    attempt: 'tentativo {{n}}',
    continued: 'ripreso',
    openReport: 'Apri il rapporto',
  },
});
