import type { artifactWriting as french } from '../fr/artifactWriting.ts';
import { translationOf } from '../dictionary.ts';

export const artifactWriting = translationOf<typeof french>()({
  open: 'Abrir',
  doneSections: '{{n}} {{n:sección escrita|secciones escritas}}',
  doneSlides: '{{n}} {{n:diapositiva escrita|diapositivas escritas}}',
  doneBoards: '{{n}} {{n:lámina dibujada|láminas dibujadas}}',
  donePages: '{{n}} {{n:página escrita|páginas escritas}}',
  slide: 'Diapositiva {{n}}',
  slideOf: 'Diapositiva {{n}} de {{count}}',
  slideOfNamed: 'Diapositiva {{n}} de {{count}}: {{title}}',
  page: 'Página {{n}}',
  pageOf: 'Página {{n}} de {{count}}',
  unit: {
    heading: 'Escribiendo «{{title}}»',
    sheet: 'Rellenando la hoja «{{title}}»',
    slide: 'Componiendo la diapositiva «{{title}}»',
    board: 'Dibujando la lámina «{{title}}»',
    page: 'Escribiendo la página «{{title}}»',
  },
});
