import type { artifactWriting as french } from '../fr/artifactWriting.ts';
import { translationOf } from '../dictionary.ts';

export const artifactWriting = translationOf<typeof french>()({
  open: 'Öffnen',
  doneSections: '{{n}} {{n:Abschnitt|Abschnitte}} geschrieben',
  doneSlides: '{{n}} {{n:Folie|Folien}} geschrieben',
  doneBoards: '{{n}} {{n:Zeichenfläche|Zeichenflächen}} gezeichnet',
  donePages: '{{n}} {{n:Seite|Seiten}} geschrieben',
  slide: 'Folie {{n}}',
  slideOf: 'Folie {{n}} von {{count}}',
  slideOfNamed: 'Folie {{n}} von {{count}}: {{title}}',
  page: 'Seite {{n}}',
  pageOf: 'Seite {{n}} von {{count}}',
  unit: {
    heading: 'Schreibt «{{title}}»',
    sheet: 'Füllt das Tabellenblatt «{{title}}»',
    slide: 'Gestaltet die Folie «{{title}}»',
    board: 'Zeichnet «{{title}}»',
    page: 'Schreibt die Seite «{{title}}»',
  },
});
