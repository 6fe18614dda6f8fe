import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    liveWork: {
      stopAgent: 'Detener',
      stopAgentConfirm: 'Detener este agente',
      retry: 'Da la misma tarea a un agente nuevo',
      retryFailed: 'No se pudo volver a iniciar la tarea. Inténtalo de nuevo en un momento.',
      pageStopAsked: 'El agente se detiene en cuanto acabe lo que está haciendo.',
      pageStopFailed: 'No se pudo detener el agente. Inténtalo de nuevo en un momento.',
      hereRunning: '{{n}} {{n:agente trabaja|agentes trabajan}} aquí',
      agentsOne: '1 agente',
      agents: '{{n}} agentes',
      foldName: '{{name}} × {{n}}',
      panelHead: '{{running}} de {{total}} {{total:agente|agentes}} trabajando',
      panelHeadIdle: '{{total}} {{total:agente|agentes}}',
      filterLabel: 'Agentes mostrados',
      filterRunning: 'En curso',
      filterDone: 'Hechos',
      filterFailed: 'Interrumpidos',
      filterAll: 'Todos',
      panelEmpty: 'Ningún agente ha ayudado aquí todavía.',
      close: 'Cerrar el trabajo de este agente',
      views: 'Qué se muestra',
      steps: 'Pasos',
      report: 'Informe',
      noReport: 'Este agente no ha dejado ningún informe.',
      reportToCome: 'El informe llega cuando el agente ha terminado.',
      reportUnread: 'No se pudo leer el informe.',
      unread: 'No se pudo leer el trabajo de este agente.',
      say: 'Decir algo a este agente',
      said: 'Tú: {{text}}',
      saidTooLate: 'El agente terminó antes de poder leer tu mensaje.',
      sayFailed: 'Tu mensaje no ha llegado. Inténtalo de nuevo en un momento.',
    },
  },
});
