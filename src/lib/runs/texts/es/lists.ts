import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  itemList: {
    add: 'Añadir una línea',
    reorder: 'Arrastra para mover, o usa ↑ y ↓',
    reorderItem: 'Mover la línea {{n}}',
    tagOf: 'Categoría de la línea {{n}}',
    noTag: 'Sin categoría',
    itemN: 'Línea {{n}}',
    removeItem: 'Quitar la línea {{n}}',
  },
  deckPlan: {
    part: 'Parte {{n}}',
    partTitle: 'De qué trata',
    slides: 'Diapositivas de la parte {{n}}',
    fewer: 'Una diapositiva menos',
    more: 'Una diapositiva más',
    total: '{{n}} {{n:diapositiva|diapositivas}} en total',
    add: 'Añadir una parte',
    move: 'Mover la parte {{n}}',
    remove: 'Quitar la parte {{n}}',
  },
  slideCards: {
    addSlide: 'Añadir',
    addSlideHere: 'Añadir una diapositiva antes de la {{n}}',
    addSlideEnd: 'Añadir una diapositiva al final',
    newSlideShort: 'Nueva diapositiva',
    describeSlide: 'Lo que muestra la diapositiva',
    slideTitle: 'Título de la diapositiva',
    onePhrase: 'Su contenido en una frase',
    assessmentBadge: 'Prueba',
    quiz: 'Esta diapositiva hace preguntas',
    removeSlide: 'Quitar la diapositiva {{n}}',
    moveSlide: 'Mover la diapositiva {{n}}',
  },
});
