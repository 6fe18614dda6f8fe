import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/composer.ts';

export default translationOf<typeof french>()({
  chat: {
    composer: {
      scope: {
        title: 'El agente trabaja en',
        deck: 'Toda la presentación',
        slide: 'Esta diapositiva',
        selection: 'El elemento elegido',
      },
      start: '¿Qué quieres hacer?',
      message: 'Escribe un mensaje',
      say: 'Añade algo para el agente',
      answer: 'Escribe tu respuesta',
      sendAnswer: 'Enviar la respuesta',
      readOnly: 'Puedes leer esta conversación, pero no escribir en ella.',
      freedom: 'Modificar archivos',
      attach: 'Adjuntar',
      dictate: 'Dictar',
      endDictation: 'Terminar el dictado',
      drop: 'Suelta los archivos aquí',
      model: 'Modelo',
      chosenModel: 'Modelo: {{model}}',
      calibre: {
        nano: 'Nano, el más rápido',
        flash: 'Flash, para cada día',
        max: 'Max, para tareas difíciles',
      },
      effort: 'Tiempo para pensar',
      effortLevel: { low: 'Corto', medium: 'Normal', high: 'Largo' },
    },
    permAuto: 'Trabajar por su cuenta',
    permAutoSub: 'El agente cambia archivos sin preguntar.',
    permAskEdits: 'Preguntar antes de cambiar',
    permAskEditsSub: 'El agente pregunta antes de cambiar un archivo.',
    signInAgain: {
      message: 'Vuelve a iniciar sesión para enviar este mensaje. Tu texto se queda aquí.',
      start: 'Vuelve a iniciar sesión para empezar esta conversación. Tu texto se queda aquí.',
      act: 'Iniciar sesión',
      failed: 'No se ha podido iniciar sesión. Vuelve a intentarlo en un momento.',
    },
  },
  slashMenu: { paletteLabel: 'Comandos' },
  refPalette: { anchor: 'Atajo', noSlide: 'Ninguna diapositiva' },
});
