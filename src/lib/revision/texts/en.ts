import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  revisionDecks: { title: 'Revision' },
  checkpoints: { tabCards: 'Cards', tab: 'Tests' },
  retention: { tab: 'Retention' },
});
