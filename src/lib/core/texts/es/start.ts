import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/start.ts';

export default translationOf<typeof french>()({
  start: {
    greeting: 'Hola, {{name}}',
    home: 'Inicio',
    settings: 'Ajustes',
    signOut: 'Cerrar sesión',
    projects: 'Empezar en un proyecto',
    threads: 'Últimas conversaciones',
    noThreads: 'Todavía no hay conversaciones',
    untitled: 'Sin título',
    reconnecting: 'Conexión perdida. La página se pondrá al día sola…',
    inProject: 'Nueva conversación en el proyecto «{{project}}»',
    leaveProject: 'Empezar fuera de este proyecto',
    idle: 'Conversación',
    running: 'Un agente está trabajando aquí',
    waiting: 'Espera tu respuesta',
  },
  splash: {
    workspace: 'El espacio para aprender y trabajar con agentes',
    signIn: 'Iniciar sesión',
  },
});
