import type { composer as composerFrench, slashMenu as slashMenuFrench } from '../fr/composer.ts';
import { translationOf } from '../dictionary.ts';

export const composer = translationOf<typeof composerFrench>()({
  composer: {
    start: '¿Qué quieres hacer?',
    message: 'Escribe un mensaje',
    say: 'Añade algo para el agente',
    answer: 'Escribe tu respuesta',
    sendAnswer: 'Enviar la respuesta',
    readOnly: 'Puedes leer esta conversación, pero no escribir en ella.',
    freedom: 'Modificar archivos',
    model: 'Modelo',
    chosenModel: 'Modelo: {{model}}',
    calibre: {
      nano: 'Nano, el más rápido',
      flash: 'Flash, para cada día',
      max: 'Max, para tareas difíciles',
    },
    effort: 'Tiempo para pensar',
    effortLevel: {
      low: 'Corto',
      medium: 'Normal',
      high: 'Largo',
    },
    memory: {
      title: 'Recuerdos en esta conversación',
      on: 'Usar y añadir',
      off: 'No usar',
      offInSettings: 'La memoria está desactivada en tus ajustes.',
      heldBy: '{{who}} los ha desactivado para esta conversación.',
    },
  },
  meters: {
    context: 'Espacio restante',
    contextTitle: 'Lo que el agente puede tener presente',
    contextFresh: 'todo libre',
    valueFree: '{{percent}} %',
    contextLeft: '{{name}}: {{percent}} %',
    contextTokens: '{{used}} de {{window}} tokens usados',
  },
  signInAgain: {
    message: 'Vuelve a iniciar sesión para enviar este mensaje. Tu texto se queda aquí.',
    start: 'Vuelve a iniciar sesión para empezar esta conversación. Tu texto se queda aquí.',
    act: 'Iniciar sesión',
    failed: 'No se ha podido iniciar sesión. Vuelve a intentarlo en un momento.',
  },
});

export const slashMenu = translationOf<typeof slashMenuFrench>()({
  paletteLabel: 'Comandos',
});
