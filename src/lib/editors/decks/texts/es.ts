import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    present: 'Presentar',
    presentationOpening: 'Abriendo {{label}}…',
    presentationUnreadable: '{{label}} no se puede leer aquí.',
  },
  presentationViewer: {
    unreadable: 'Esta presentación no se puede leer aquí. Su archivo se puede descargar.',
    notYet: 'Las diapositivas de esta presentación todavía no se pueden mostrar aquí.',
  },
});
