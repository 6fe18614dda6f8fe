import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  revisionDecks: { title: 'Repaso' },
  checkpoints: { tabCards: 'Tarjetas', tab: 'Pruebas' },
  retention: { tab: 'Memoria' },
});
