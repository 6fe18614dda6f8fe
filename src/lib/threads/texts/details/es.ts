import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  threadDetails: {
    close: 'Cerrar los detalles',
    work: 'Trabajos',
    files: 'Archivos',
    artifacts: 'Documentos',
    artifactsUnread: 'No se han podido leer los documentos.',
    brought: 'Traídos aquí',
    moreArtifacts: 'Mostrar más documentos',
    show: 'Mostrar',
    empty: 'Todavía no hay nada que mostrar aquí.',
    unkept:
      '{{n}} {{n:archivo no se ha guardado|archivos no se han guardado}} en esta conversación.',
    tasksUnread: 'No se han podido leer los trabajos de los agentes.',
    filesUnread: 'No se han podido leer los archivos.',
    state: {
      running: 'En curso',
      queued: 'En espera',
      done: 'Terminado',
      failed: 'Fallido',
      stopped: 'Detenido',
    },
    ended: {
      done: '{{n}} {{n:terminado|terminados}}',
      failed: '{{n}} {{n:fallido|fallidos}}',
      stopped: '{{n}} {{n:detenido|detenidos}}',
    },
    watch: 'Ver lo que hace {{name}}',
    stop: 'Detener',
    stopNow: 'Detener este trabajo',
    stopping: 'Deteniéndose',
    exitCode: 'El comando terminó con el código {{n}}.',
    find: 'Buscar un archivo',
    clear: 'Borrar la búsqueda',
    none: 'Ningún archivo se llama así.',
    more: 'Mostrar más archivos',
  },
});
