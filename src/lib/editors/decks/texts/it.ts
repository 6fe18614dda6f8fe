import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    deckOpenDemo: 'Apri un esempio',
    exportTitle: 'Scarica la presentazione',
    formatDvo: 'Per continuare qui (.dvo)',
    creatingSlides: 'Le diapositive stanno arrivando…',
    presentationOpening: 'Apertura di {{label}}…',
    presentationUnreadable: '{{label}} non si può leggere qui.',
    versionOpening: 'Le diapositive di questa versione stanno arrivando…',
    versionUnreadable: 'Questa versione non può essere mostrata qui.',
    theCommentedSlide: 'la diapositiva commentata',
  },
  artifactPage: {
    openingDeck: 'Apertura della presentazione…',
  },
  decks: {
    new: 'Presentazione',
    untitled: 'Presentazione senza titolo',
    webPictures: 'Queste diapositive contengono immagini dal web.',
    showPictures: 'Mostrale',
  },
  presentationViewer: {
    unreadable: 'Questa presentazione non si può leggere qui. Il suo file si può scaricare.',
  },
});
