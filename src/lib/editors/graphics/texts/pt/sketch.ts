import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/sketch.ts';

export default translationOf<typeof french>()({
  sketch: {
    new: 'Esboço',
    untitled: 'Esboço sem título',
    title: 'Esboço',
    offer: 'Desenhar sem guardar',
    subtitle:
      'Desenhe livremente. Este desenho fica <strong>nesta página</strong>: exporte-o para o guardar.',
  },
});
