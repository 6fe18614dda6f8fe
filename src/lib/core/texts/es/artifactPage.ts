import type { artifactPage as french } from '../fr/artifactPage.ts';
import { translationOf } from '../dictionary.ts';

export const artifactPage = translationOf<typeof french>()({
  kind: {
    dvg: 'Dibujo',
  },
  notFound: 'Se ha eliminado o no se ha compartido contigo.',
  rateLimited: 'Demasiadas solicitudes a la vez. Espera un momento y vuelve a intentarlo.',
});
