import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/sketch.ts';

export default translationOf<typeof french>()({
  sketch: {
    new: 'Sketch',
    untitled: 'Untitled sketch',
    title: 'Sketch',
    offer: 'Draw without saving',
    subtitle:
      'Draw freely. This drawing stays <strong>in this page</strong>: export it to keep it.',
  },
});
