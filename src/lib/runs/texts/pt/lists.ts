import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  itemList: {
    add: 'Adicionar uma linha',
    reorder: 'Arraste para mover, ou use ↑ e ↓',
    reorderItem: 'Mover a linha {{n}}',
    tagOf: 'Categoria da linha {{n}}',
    noTag: 'Sem categoria',
    itemN: 'Linha {{n}}',
    removeItem: 'Retirar a linha {{n}}',
  },
  deckPlan: {
    part: 'Parte {{n}}',
    partTitle: 'De que trata',
    slides: 'Diapositivos da parte {{n}}',
    fewer: 'Menos um diapositivo',
    more: 'Mais um diapositivo',
    total: '{{n}} {{n:diapositivo|diapositivos}} no total',
    add: 'Adicionar uma parte',
    move: 'Mover a parte {{n}}',
    remove: 'Retirar a parte {{n}}',
  },
  slideCards: {
    addSlide: 'Adicionar',
    addSlideHere: 'Adicionar um diapositivo antes do {{n}}',
    addSlideEnd: 'Adicionar um diapositivo no fim',
    newSlideShort: 'Novo diapositivo',
    describeSlide: 'O que o diapositivo mostra',
    slideTitle: 'Título do diapositivo',
    onePhrase: 'O conteúdo numa frase',
    assessmentBadge: 'Teste',
    quiz: 'Este diapositivo faz perguntas',
    removeSlide: 'Retirar o diapositivo {{n}}',
    moveSlide: 'Mover o diapositivo {{n}}',
  },
});
