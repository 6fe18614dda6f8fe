import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/words.ts';

export default translationOf<typeof french>()({
  canvas: {
    words: {
      ignore: 'Ignore',
      learn: 'Add to dictionary',
      allRemarks: 'All comments',
      noSuggestion: 'No suggestions',
      notPasted: 'The browser gives no access to the clipboard. Paste with Ctrl+V.',
    },
  },
});
