import type { artifactPage as french } from '../fr/artifactPage.ts';
import { translationOf } from '../dictionary.ts';

export const artifactPage = translationOf<typeof french>()({
  kind: {
    dvg: 'Drawing',
  },
  notFound: 'It was deleted, or it isn’t shared with you.',
  rateLimited: 'Too many requests at once. Wait a moment, then try again.',
});
