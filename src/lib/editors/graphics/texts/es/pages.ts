import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/pages.ts';

export default translationOf<typeof french>()({
  canvas: {
    board: {
      openPage: 'Abrir la página web',
      fromPage: 'A partir de una página web',
      pageComes: 'La página web está llegando…',
    },
  },
  artifactPanel: {
    pageWithoutStill:
      'No se ha podido obtener una imagen de esta página web. Ábrala e inténtelo de nuevo.',
  },
});
