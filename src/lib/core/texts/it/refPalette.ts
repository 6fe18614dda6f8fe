import type { refPalette as french } from '../fr/refPalette.ts';
import { translationOf } from '../dictionary.ts';

export const refPalette = translationOf<typeof french>()({
  anchor: 'Scorciatoia',
  noSlide: 'Nessuna diapositiva',
});
