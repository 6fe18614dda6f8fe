import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  revisionDecks: { title: 'Wiederholen' },
  checkpoints: { tabCards: 'Karten', tab: 'Tests' },
  retention: { tab: 'Gedächtnis' },
});
