import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  itemList: {
    add: 'Aggiungi una riga',
    reorder: 'Trascina per spostare, oppure usa ↑ e ↓',
    reorderItem: 'Sposta la riga {{n}}',
    tagOf: 'Categoria della riga {{n}}',
    noTag: 'Senza categoria',
    itemN: 'Riga {{n}}',
    removeItem: 'Togli la riga {{n}}',
  },
  deckPlan: {
    part: 'Parte {{n}}',
    partTitle: 'Di che cosa parla',
    slides: 'Diapositive della parte {{n}}',
    fewer: 'Una diapositiva in meno',
    more: 'Una diapositiva in più',
    total: '{{n}} {{n:diapositiva|diapositive}} in tutto',
    add: 'Aggiungi una parte',
    move: 'Sposta la parte {{n}}',
    remove: 'Togli la parte {{n}}',
  },
  slideCards: {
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
  },
});
