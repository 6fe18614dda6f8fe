import type { artifactPage as french } from '../fr/artifactPage.ts';
import { translationOf } from '../dictionary.ts';

export const artifactPage = translationOf<typeof french>()({
  kind: {
    dvg: 'Zeichnung',
  },
  notFound: 'Es wurde gelöscht oder ist nicht mit Ihnen geteilt.',
  rateLimited:
    'Zu viele Anfragen auf einmal. Warten Sie einen Moment und versuchen Sie es dann erneut.',
});
