import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  agents: {
    title: 'Agentes trabajando',
    none: 'Ningún agente está trabajando ahora',
    noneText: 'Los que trabajan para ti aparecen aquí: puedes ver cómo van y detenerlos.',
    workspace: { onThisComputer: 'En este ordenador' },
    activeCount: '{{n}} trabajando',
    queuePosition: 'Puesto {{n}} en la cola',
    exceptions: '{{n}} {{n:excepción|excepciones}}',
    steps: '{{n}} {{n:paso|pasos}}',
    thoughts: '{{n}} {{n:reflexión|reflexiones}}',
    running: 'Trabajando',
    waiting: 'Te espera',
    queued: 'En espera',
  },
  canvas: { finished: 'Terminado' },
  common: { kill: 'Forzar la detención', killed: 'Detención forzada' },
  monitor: {
    title: 'Registro de los agentes',
    agentFilter: 'Agente',
    allAgents: 'Todos los agentes',
    levelFilter: 'Nivel',
    levelAll: 'Todos',
    level: {
      L1: 'Inicio y fin',
      L2: 'Pasos',
      L3: 'Reflexiones',
      exception: 'Problema',
      info: 'Información',
    },
    eventCount: '{{n}} {{n:evento|eventos}}',
    empty: 'Nada que contar todavía',
    emptyText: 'Lo que hacen los agentes aparece aquí a medida que ocurre.',
  },
});
