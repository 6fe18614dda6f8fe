import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  deckPlayer: {
    title: 'Präsentation',
    failed: 'Diese Präsentation lässt sich nicht abspielen.',
    presenterPrevSlide: 'Vorherige Folie',
    presenterNextSlide: 'Nächste Folie',
    showQuizResults: 'Ergebnisse ansehen',
    showClose: 'Schliessen',
    cardOpensNewTab: '{{label}} (neuer Tab)',
    inspect: 'Variablen und Protokoll',
    slideOf: 'Folie {{slide}} von {{count}}',
    notes: 'Notizen',
    noNotes: 'Diese Folie hat keine Notizen.',
    mediaUnreadable: 'Das lässt sich hier nicht abspielen.',
  },
});
