import type { runPanel as french } from '../fr/runPanel.ts';
import { translationOf } from '../dictionary.ts';

export const runPanel = translationOf<typeof french>()({
  tokensEstimated: '{{n}} token in tutto, secondo la stima',
});
