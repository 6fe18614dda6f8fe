import type { artifactPage as french } from '../fr/artifactPage.ts';
import { translationOf } from '../dictionary.ts';

export const artifactPage = translationOf<typeof french>()({
  kind: {
    dvg: 'Desenho',
  },
  notFound: 'Foi eliminado ou não foi partilhado consigo.',
  rateLimited: 'Demasiados pedidos ao mesmo tempo. Aguarde um momento e tente novamente.',
});
