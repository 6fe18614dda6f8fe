import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/agents.ts';

export default translationOf<typeof french>()({
  agents: {
    delegation: {
      aria: 'Trabajo delegado',
      working: '{{done}} de {{total}} {{total:agente ha terminado|agentes han terminado}}',
      one: '{{n}} agente ayudó',
      many: '{{n}} agentes ayudaron',
      findingsOne: '{{n}} hallazgo',
      findingsMany: '{{n}} hallazgos',
      hideRows: 'Ocultar los agentes',
      showRows: 'Mostrar los agentes',
      treeLabel: 'Agentes',
    },
    openThread: 'Abrir su conversación',
    handedOver: 'ha tomado el relevo',
    asks: 'Pregunta: {{text}}',
    severity: { low: 'Leve', medium: 'Notable', high: 'Importante' },
    ended: { completed: 'Ha terminado', failed: 'No pudo terminar', stopped: 'Detenido' },
    attempt: 'intento {{n}}',
    continued: 'reanudado',
    openReport: 'Abrir el informe',
  },
});
