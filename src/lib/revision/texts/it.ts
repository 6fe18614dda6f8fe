import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  revisionDecks: { title: 'Ripasso' },
  checkpoints: { tabCards: 'Carte', tab: 'Test' },
  retention: { tab: 'Memoria' },
});
