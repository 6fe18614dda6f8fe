import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/editor.ts';

export default translationOf<typeof french>()({
  dvgEditor: {
    unreadableTitle: 'Este dibujo no se puede leer',
    notJson: 'El archivo está dañado. Se puede recuperar una versión anterior.',
    notAScene:
      'El archivo contiene algo que no es un dibujo ({{where}}). Se puede recuperar una versión anterior.',
    readFailed: 'El servicio no ha respondido. No se ha perdido nada.',
    readAgain: 'Leer de nuevo',
    openVersions: 'Versiones',
    notShownTitle: 'Este dibujo no se puede mostrar',
    notShownText: 'Su contenido está intacto. Léelo de nuevo o abre una versión anterior.',
    comments: {
      goto: 'Mostrar la forma',
      orphan: 'Forma eliminada',
      hint: 'Elige una forma y escribe abajo.',
    },
    conflict: {
      text: 'Este dibujo también se ha modificado en otro lugar.',
      keepMine: 'Conservar los dos',
      openNewer: 'Abrir el más reciente',
    },
  },
  textEditor: {
    upToDate: 'Todo está guardado',
  },
  artifacts: {
    attachToMessage: 'Adjuntar al mensaje',
    exportEllipsis: 'Exportando…',
  },
});
