import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/board.ts';

export default translationOf<typeof french>()({
  canvas: {
    drawing: 'Disegno',
    writeText: 'Testo',
    board: { untitled: 'Senza nome' },
  },
});
