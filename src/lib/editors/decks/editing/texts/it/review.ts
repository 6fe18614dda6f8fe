import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/review.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    pnlGoToSlide: 'Vai alla diapositiva {{n}}',
    pnlRevisionInsert: 'Aggiunta',
    pnlRevisionDelete: 'Eliminazione',
    pnlProposedBoxDeletion: 'Elemento da eliminare',
    pnlProposedSlideDeletion: 'Diapositiva da eliminare',
    anchorDeck: 'tutta la presentazione',
    anchorShape: 'un elemento della diapositiva {{n}}',
    anchorWords: '«{{words}}»',
    discussion: 'Discussione',
    pnlNoMessageTitle: 'Nessun messaggio',
    pnlNoMessage: 'Chiunque apra questa presentazione legge ciò che scrivi qui.',
    pnlDovraneAssistant: 'Assistente Dovrane',
    pnlAnonymous: 'Anonimo',
    pnlChatReadOnly: 'Puoi leggere questa discussione, ma non scriverci.',
    pnlWriteMessage: 'Scrivi un messaggio…',
    pnlNewMessage: 'Nuovo messaggio',
    pnlSend: 'Invia',
  },
});
