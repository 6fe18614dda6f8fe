import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  deckPlayer: {
    title: 'Presentación',
    failed: 'Esta presentación no se puede reproducir.',
    presenterPrevSlide: 'Diapositiva anterior',
    presenterNextSlide: 'Diapositiva siguiente',
    showQuizResults: 'Ver los resultados',
    showClose: 'Cerrar',
    cardOpensNewTab: '{{label}} (pestaña nueva)',
    inspect: 'Variables y registro',
    slideOf: 'Diapositiva {{slide}} de {{count}}',
    notes: 'Notas del orador',
    noNotes: 'Esta diapositiva no tiene notas.',
    mediaUnreadable: 'Este contenido no se puede reproducir aquí.',
  },
});
