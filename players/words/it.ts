import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  deckPlayer: {
    title: 'Presentazione',
    failed: 'Questa presentazione non può essere riprodotta.',
    presenterPrevSlide: 'Diapositiva precedente',
    presenterNextSlide: 'Diapositiva successiva',
    showQuizResults: 'Vedere i risultati',
    showClose: 'Chiudi',
    cardOpensNewTab: '{{label}} (nuova scheda)',
    inspect: 'Variabili e registro',
    slideOf: 'Diapositiva {{slide}} di {{count}}',
    notes: 'Note del relatore',
    noNotes: 'Questa diapositiva non ha note.',
    mediaUnreadable: 'Questo contenuto non può essere riprodotto qui.',
  },
});
