import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/pages.ts';

export default translationOf<typeof french>()({
  canvas: {
    board: {
      openPage: 'Open the web page',
      fromPage: 'From a web page',
      pageComes: 'The web page is on its way…',
    },
  },
  artifactPanel: {
    pageWithoutStill: 'No picture could be taken of this web page. Open it, then try again.',
  },
});
