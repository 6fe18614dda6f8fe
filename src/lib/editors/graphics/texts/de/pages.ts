import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/pages.ts';

export default translationOf<typeof french>()({
  canvas: {
    board: {
      openPage: 'Webseite öffnen',
      fromPage: 'Aus einer Webseite',
      pageComes: 'Die Webseite kommt gleich…',
    },
  },
  artifactPanel: {
    pageWithoutStill:
      'Von dieser Webseite konnte kein Bild gemacht werden. Öffnen Sie sie und versuchen Sie es noch einmal.',
  },
});
