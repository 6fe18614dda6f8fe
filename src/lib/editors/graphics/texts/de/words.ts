import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/words.ts';

export default translationOf<typeof french>()({
  canvas: {
    words: {
      ignore: 'Ignorieren',
      learn: 'Zum Wörterbuch hinzufügen',
      allRemarks: 'Alle Kommentare',
      noSuggestion: 'Keine Vorschläge',
      notPasted: 'Der Browser gibt die Zwischenablage nicht frei. Fügen Sie mit Strg+V ein.',
    },
  },
});
