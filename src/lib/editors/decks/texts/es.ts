import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    deckOpenDemo: 'Abrir un ejemplo',
    exportTitle: 'Descargar la presentación',
    formatDvo: 'Para seguir aquí (.dvo)',
    creatingSlides: 'Las diapositivas están en camino…',
    presentationOpening: 'Abriendo {{label}}…',
    presentationUnreadable: '{{label}} no se puede leer aquí.',
    versionOpening: 'Las diapositivas de esta versión están llegando…',
    versionUnreadable: 'Esta versión no se puede mostrar aquí.',
    theCommentedSlide: 'la diapositiva comentada',
  },
  artifactPage: {
    openingDeck: 'Abriendo la presentación…',
  },
  decks: {
    new: 'Presentación',
    untitled: 'Presentación sin título',
    webPictures: 'Estas diapositivas tienen imágenes de la web.',
    showPictures: 'Mostrarlas',
  },
  presentationViewer: {
    unreadable: 'Esta presentación no se puede leer aquí. Su archivo se puede descargar.',
  },
});
