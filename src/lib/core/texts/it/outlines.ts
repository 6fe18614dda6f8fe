import type {
  slideCards as frenchSlideCards,
  itemList as frenchItemList,
  deckPlan as frenchDeckPlan,
} from '../fr/outlines.ts';
import { translationOf } from '../dictionary.ts';

export const slideCards = translationOf<typeof frenchSlideCards>()({
  addSlide: 'Aggiungi',
  addSlideHere: 'Aggiungi una diapositiva prima della {{n}}',
  addSlideEnd: 'Aggiungi una diapositiva alla fine',
  newSlideShort: 'Nuova diapositiva',
  describeSlide: 'Che cosa mostra la diapositiva',
  slideTitle: 'Titolo della diapositiva',
  onePhrase: 'Il contenuto in una frase',
  assessmentBadge: 'Test',
  quiz: 'Questa diapositiva fa domande',
  removeSlide: 'Togli la diapositiva {{n}}',
  moveSlide: 'Sposta la diapositiva {{n}}',
});

export const itemList = translationOf<typeof frenchItemList>()({
  add: 'Aggiungi una riga',
  reorder: 'Trascina per spostare, oppure usa ↑ e ↓',
  reorderItem: 'Sposta la riga {{n}}',
  tagOf: 'Categoria della riga {{n}}',
  noTag: 'Senza categoria',
  itemN: 'Riga {{n}}',
  removeItem: 'Togli la riga {{n}}',
});

export const deckPlan = translationOf<typeof frenchDeckPlan>()({
  part: 'Parte {{n}}',
  partTitle: 'Di che cosa parla',
  slides: 'Diapositive della parte {{n}}',
  fewer: 'Una diapositiva in meno',
  more: 'Una diapositiva in più',
  total: '{{n}} {{n:diapositiva|diapositive}} in tutto',
  add: 'Aggiungi una parte',
  move: 'Sposta la parte {{n}}',
  remove: 'Togli la parte {{n}}',
});
