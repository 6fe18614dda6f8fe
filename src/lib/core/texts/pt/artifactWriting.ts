import type { artifactWriting as french } from '../fr/artifactWriting.ts';
import { translationOf } from '../dictionary.ts';

export const artifactWriting = translationOf<typeof french>()({
  open: 'Abrir',
  doneSections: '{{n}} {{n:secção escrita|secções escritas}}',
  doneSlides: '{{n}} {{n:diapositivo escrito|diapositivos escritos}}',
  doneBoards: '{{n}} {{n:prancha desenhada|pranchas desenhadas}}',
  donePages: '{{n}} {{n:página escrita|páginas escritas}}',
  slide: 'Diapositivo {{n}}',
  slideOf: 'Diapositivo {{n}} de {{count}}',
  slideOfNamed: 'Diapositivo {{n}} de {{count}}: {{title}}',
  page: 'Página {{n}}',
  pageOf: 'Página {{n}} de {{count}}',
  unit: {
    heading: 'A escrever «{{title}}»',
    sheet: 'A preencher a folha «{{title}}»',
    slide: 'A compor o diapositivo «{{title}}»',
    board: 'A desenhar a prancha «{{title}}»',
    page: 'A escrever a página «{{title}}»',
  },
});
