import type { runDetail as french } from '../fr/runDetail.ts';
import { translationOf } from '../dictionary.ts';

export const runDetail = translationOf<typeof french>()({
  runDetail: 'Cómo surgió la respuesta',
  closePanel: 'Cerrar los detalles',
  plan: 'Plan',
  thought: 'Reflexión',
  errors: 'Errores',
  result: 'Resultado',
  noEventYet: 'El agente aún no ha hecho nada.',
  unread: 'No se han podido leer los detalles.',
  phase: {
    queued: 'En cola',
    held: 'En espera',
    running: 'En curso',
    suspended: 'Espera una respuesta',
    stopped: 'Detenido',
    completed: 'Terminado',
    failed: 'Fallido',
  },
});
