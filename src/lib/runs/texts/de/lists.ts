import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  itemList: {
    add: 'Zeile hinzufügen',
    reorder: 'Zum Verschieben ziehen, oder ↑ und ↓',
    reorderItem: 'Zeile {{n}} verschieben',
    tagOf: 'Kategorie der Zeile {{n}}',
    noTag: 'Ohne Kategorie',
    itemN: 'Zeile {{n}}',
    removeItem: 'Zeile {{n}} entfernen',
  },
  deckPlan: {
    part: 'Teil {{n}}',
    partTitle: 'Worum es darin geht',
    slides: 'Folien von Teil {{n}}',
    fewer: 'Eine Folie weniger',
    more: 'Eine Folie mehr',
    total: '{{n}} {{n:Folie|Folien}} insgesamt',
    add: 'Teil hinzufügen',
    move: 'Teil {{n}} verschieben',
    remove: 'Teil {{n}} entfernen',
  },
  slideCards: {
    addSlide: 'Hinzufügen',
    addSlideHere: 'Folie vor Folie {{n}} einfügen',
    addSlideEnd: 'Folie am Ende hinzufügen',
    newSlideShort: 'Neue Folie',
    describeSlide: 'Was die Folie zeigt',
    slideTitle: 'Titel der Folie',
    onePhrase: 'Ihr Inhalt in einem Satz',
    assessmentBadge: 'Test',
    quiz: 'Diese Folie stellt Fragen',
    removeSlide: 'Folie {{n}} entfernen',
    moveSlide: 'Folie {{n}} verschieben',
  },
});
