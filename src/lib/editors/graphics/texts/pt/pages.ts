import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/pages.ts';

export default translationOf<typeof french>()({
  canvas: {
    board: {
      openPage: 'Abrir a página web',
      fromPage: 'A partir de uma página web',
      pageComes: 'A página web está a chegar…',
    },
  },
  artifactPanel: {
    pageWithoutStill:
      'Não foi possível obter uma imagem desta página web. Abra-a e tente novamente.',
  },
});
