import type { artifactWriting as french } from '../fr/artifactWriting.ts';
import { translationOf } from '../dictionary.ts';

export const artifactWriting = translationOf<typeof french>()({
  open: 'Apri',
  doneSections: '{{n}} {{n:sezione scritta|sezioni scritte}}',
  doneSlides: '{{n}} {{n:diapositiva scritta|diapositive scritte}}',
  doneBoards: '{{n}} {{n:tavola disegnata|tavole disegnate}}',
  donePages: '{{n}} {{n:pagina scritta|pagine scritte}}',
  slide: 'Diapositiva {{n}}',
  slideOf: 'Diapositiva {{n}} di {{count}}',
  slideOfNamed: 'Diapositiva {{n}} di {{count}}: {{title}}',
  page: 'Pagina {{n}}',
  pageOf: 'Pagina {{n}} di {{count}}',
  unit: {
    heading: 'Sta scrivendo «{{title}}»',
    sheet: 'Sta compilando il foglio «{{title}}»',
    slide: 'Sta componendo la diapositiva «{{title}}»',
    board: 'Sta disegnando la tavola «{{title}}»',
    page: 'Sta scrivendo la pagina «{{title}}»',
  },
});
