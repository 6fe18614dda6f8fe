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
    noModel:
      'Todavía no hay ningún modelo de lenguaje conectado. Estas peticiones funcionan ya, con ejemplos escritos:',
    connect: 'Conectar un modelo',
    connectHow:
      'Vuelve a iniciar Dovrane con la dirección de un servidor de modelos, en este ordenador o en otro lugar:',
    connectMore:
      'Tiene que hablar el protocolo «chat completions». Elige su modelo con --llm-model NOMBRE e indica el archivo con su clave con --llm-key-file ARCHIVO.',
    idle: 'Conversación',
    running: 'Un agente está trabajando aquí',
    waiting: 'Espera tu respuesta',
  },
  splash: {
    workspace: 'El espacio para aprender y trabajar con agentes',
    signIn: 'Iniciar sesión',
  },
});
