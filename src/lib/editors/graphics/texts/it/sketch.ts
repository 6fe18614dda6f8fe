import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/sketch.ts';

export default translationOf<typeof french>()({
  sketch: {
    new: 'Schizzo',
    untitled: 'Schizzo senza titolo',
    title: 'Schizzo',
    offer: 'Disegnare senza salvare',
    subtitle:
      'Disegna liberamente. Questo disegno resta <strong>in questa pagina</strong>: esportalo per conservarlo.',
  },
});
