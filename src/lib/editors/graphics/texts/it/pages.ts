import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/pages.ts';

export default translationOf<typeof french>()({
  canvas: {
    board: {
      openPage: 'Apri la pagina web',
      fromPage: 'Da una pagina web',
      pageComes: 'La pagina web sta arrivando…',
    },
  },
  artifactPanel: {
    pageWithoutStill:
      'Non è stato possibile ottenere un’immagine di questa pagina web. La apra e riprovi.',
  },
});
