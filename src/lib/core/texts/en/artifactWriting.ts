import type { artifactWriting as french } from '../fr/artifactWriting.ts';
import { translationOf } from '../dictionary.ts';

export const artifactWriting = translationOf<typeof french>()({
  open: 'Open',
  doneSections: '{{n}} {{n:section|sections}} written',
  doneSlides: '{{n}} {{n:slide|slides}} written',
  doneBoards: '{{n}} {{n:board|boards}} drawn',
  donePages: '{{n}} {{n:page|pages}} written',
  slide: 'Slide {{n}}',
  slideOf: 'Slide {{n}} of {{count}}',
  slideOfNamed: 'Slide {{n}} of {{count}}: {{title}}',
  page: 'Page {{n}}',
  pageOf: 'Page {{n}} of {{count}}',
  unit: {
    heading: 'Writing “{{title}}”',
    sheet: 'Filling the sheet “{{title}}”',
    slide: 'Laying out the slide “{{title}}”',
    board: 'Drawing the board “{{title}}”',
    page: 'Writing the page “{{title}}”',
  },
});
