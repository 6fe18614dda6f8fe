import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/review.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    pnlGoToSlide: 'Go to slide {{n}}',
    pnlRevisionInsert: 'Added',
    pnlRevisionDelete: 'Deleted',
    pnlProposedBoxDeletion: 'Element to delete',
    pnlProposedSlideDeletion: 'Slide to delete',
    anchorDeck: 'the whole presentation',
    anchorShape: 'an element on slide {{n}}',
    anchorWords: '“{{words}}”',
    discussion: 'Discussion',
    pnlNoMessageTitle: 'No messages',
    pnlNoMessage: 'Everybody who opens this presentation can read what you write here.',
    pnlDovraneAssistant: 'Dovrane assistant',
    pnlAnonymous: 'Anonymous',
    pnlChatReadOnly: 'You can read this discussion, but not write in it.',
    pnlWriteMessage: 'Write a message…',
    pnlNewMessage: 'New message',
    pnlSend: 'Send',
  },
});
