import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  itemList: {
    add: 'Add a line',
    reorder: 'Drag to move, or use ↑ and ↓',
    reorderItem: 'Move line {{n}}',
    tagOf: 'Category of line {{n}}',
    noTag: 'No category',
    itemN: 'Line {{n}}',
    removeItem: 'Remove line {{n}}',
  },
  deckPlan: {
    part: 'Part {{n}}',
    partTitle: 'What it is about',
    slides: 'Slides of part {{n}}',
    fewer: 'One slide fewer',
    more: 'One slide more',
    total: '{{n}} {{n:slide|slides}} in all',
    add: 'Add a part',
    move: 'Move part {{n}}',
    remove: 'Remove part {{n}}',
  },
  slideCards: {
    addSlide: 'Add',
    addSlideHere: 'Add a slide before slide {{n}}',
    addSlideEnd: 'Add a slide at the end',
    newSlideShort: 'New slide',
    describeSlide: 'What the slide shows',
    slideTitle: 'Title of the slide',
    onePhrase: 'What it holds, in one sentence',
    assessmentBadge: 'Quiz',
    quiz: 'This slide asks questions',
    removeSlide: 'Remove slide {{n}}',
    moveSlide: 'Move slide {{n}}',
  },
});
