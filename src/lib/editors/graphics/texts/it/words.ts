import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/words.ts';

export default translationOf<typeof french>()({
  canvas: {
    words: {
      ignore: 'Ignora',
      learn: 'Aggiungi al dizionario',
      allRemarks: 'Tutti i commenti',
      noSuggestion: 'Nessun suggerimento',
      notPasted: 'Il browser non dà accesso agli appunti. Incolla con Ctrl+V.',
    },
  },
});
