import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  deckPlayer: {
    title: 'Presentation',
    failed: 'This presentation can’t be played.',
    presenterPrevSlide: 'Previous slide',
    presenterNextSlide: 'Next slide',
    showQuizResults: 'See the results',
    showClose: 'Close',
    cardOpensNewTab: '{{label}} (new tab)',
    inspect: 'Variables and log',
    slideOf: 'Slide {{slide}} of {{count}}',
    notes: 'Speaker notes',
    noNotes: 'This slide has no notes.',
    mediaUnreadable: 'This media can’t be played here.',
  },
});
