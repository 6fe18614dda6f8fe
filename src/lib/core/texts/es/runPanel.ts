import type { runPanel as french } from '../fr/runPanel.ts';
import { translationOf } from '../dictionary.ts';

export const runPanel = translationOf<typeof french>()({
  tokensEstimated: '{{n}} tokens en total, según la estimación',
});
