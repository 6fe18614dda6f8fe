import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/sketch.ts';

export default translationOf<typeof french>()({
  sketch: {
    new: 'Boceto',
    untitled: 'Boceto sin título',
    title: 'Boceto',
    offer: 'Dibujar sin guardar',
    subtitle:
      'Dibuja libremente. Este dibujo se queda <strong>en esta página</strong>: expórtalo para conservarlo.',
  },
});
