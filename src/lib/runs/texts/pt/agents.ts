import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/agents.ts';

export default translationOf<typeof french>()({
  agents: {
    delegation: {
      aria: 'Trabalho delegado',
      working: '{{done}} de {{total}} {{total:agente terminou|agentes terminaram}}',
      one: '{{n}} agente ajudou',
      many: '{{n}} agentes ajudaram',
      findingsOne: '{{n}} constatação',
      findingsMany: '{{n}} constatações',
      hideRows: 'Ocultar os agentes',
      showRows: 'Mostrar os agentes',
      treeLabel: 'Agentes',
    },
    openThread: 'Abrir a conversa',
    handedOver: 'assumiu o trabalho',
    asks: 'Pergunta: {{text}}',
    severity: { low: 'Ligeiro', medium: 'Relevante', high: 'Importante' },
    ended: { completed: 'Terminou', failed: 'Não conseguiu terminar', stopped: 'Parado' },
    attempt: 'tentativa {{n}}',
    continued: 'retomado',
    openReport: 'Abrir o relatório',
  },
});
