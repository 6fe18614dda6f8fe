import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/review.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    pnlGoToSlide: 'Zu Folie {{n}}',
    pnlRevisionInsert: 'Hinzugefügt',
    pnlRevisionDelete: 'Gelöscht',
    pnlProposedBoxDeletion: 'Element zum Löschen',
    pnlProposedSlideDeletion: 'Folie zum Löschen',
    anchorDeck: 'die ganze Präsentation',
    anchorShape: 'ein Element auf Folie {{n}}',
    anchorWords: '«{{words}}»',
    discussion: 'Diskussion',
    pnlNoMessageTitle: 'Keine Nachrichten',
    pnlNoMessage: 'Alle, die diese Präsentation öffnen, lesen, was Sie hier schreiben.',
    pnlDovraneAssistant: 'Dovrane-Assistent',
    pnlAnonymous: 'Anonym',
    pnlChatReadOnly: 'Sie können diese Diskussion lesen, aber nicht mitschreiben.',
    pnlWriteMessage: 'Nachricht schreiben…',
    pnlNewMessage: 'Neue Nachricht',
    pnlSend: 'Senden',
  },
});
