import type { artifactPage as french } from '../fr/artifactPage.ts';
import { translationOf } from '../dictionary.ts';

export const artifactPage = translationOf<typeof french>()({
  kind: {
    dvg: 'Disegno',
  },
  notFound: 'È stato eliminato, oppure non è condiviso con te.',
  rateLimited: 'Troppe richieste in una volta. Attendi un momento, poi riprova.',
});
