import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/host.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    conflict: {
      text: 'Esta presentación se ha modificado en otro lugar. Lo que has hecho aquí aún no está guardado.',
      keepMine: 'Conservar la mía',
      openNewer: 'Abrir la otra versión',
      ask: '¿Abrir la otra versión?',
      lost: 'Se perderá lo que has hecho aquí desde la última vez que se guardó.',
    },
    replaceAsk: '¿Sustituir esta presentación?',
    replaceText: 'Se queda entre las versiones, de donde puedes recuperarla.',
    replaceOk: 'Sustituir',
    replaceUnsaved: 'Tus últimos cambios aún no están guardados. Inténtalo de nuevo en un momento.',
    openAgain: 'Volver a abrir la presentación',
    exportMissing:
      '{{n}} {{n:archivo no se ha podido obtener y falta|archivos no se han podido obtener y faltan}} en la exportación.',
    exportSave: 'Guardar de todos modos',
    slideText: 'Texto de la diapositiva',
    textAtCaret: 'Texto en edición',
    slideCanvas: 'Diapositiva {{n}} de {{count}}',
    stripFold: 'Ocultar las diapositivas',
    stripActs: 'Acciones para la diapositiva {{n}}',
    stripAdd: 'Añadir después',
    stripUp: 'Subir',
    stripDown: 'Bajar',
    stripSkip: 'Omitir al presentar',
    stripSkipped: 'Omitida',
    stripMoved: 'Diapositiva movida: {{n}} de {{count}}',
  },
});
