import type { start as french } from '../fr/start.ts';
import { translationOf } from '../dictionary.ts';

export const start = translationOf<typeof french>()({
  greeting: 'Hola, {{name}}',
  signedInAs: 'Sesión iniciada como {{email}}',
  home: 'Inicio',
  settings: 'Ajustes',
  signOut: 'Cerrar sesión',
  projects: 'Proyectos',
  noProjects: 'Todavía no hay proyectos',
  threads: 'Conversaciones',
  noThreads: 'Todavía no hay conversaciones',
  untitled: 'Sin título',
  ask: '¿Qué quieres hacer?',
  answer: 'Responder',
  working: 'El agente está trabajando…',
  asking: 'El agente espera tu respuesta',
  finished: 'Terminado',
  reconnecting: 'Conexión perdida. La página se pondrá al día sola…',
  newThread: 'Nueva',
  send: 'Enviar',
  stop: 'Detener',
});
