import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    deckOpenDemo: 'Open a sample',
    exportTitle: 'Download the presentation',
    formatDvo: 'To go on here (.dvo)',
    creatingSlides: 'The slides are on their way…',
    presentationOpening: 'Opening {{label}}…',
    presentationUnreadable: '{{label}} can’t be read here.',
    versionOpening: 'The slides of this version are coming…',
    versionUnreadable: 'This version cannot be shown here.',
    theCommentedSlide: 'the slide that was commented on',
  },
  artifactPage: {
    openingDeck: 'Opening the presentation…',
  },
  decks: {
    new: 'Presentation',
    untitled: 'Untitled presentation',
    webPictures: 'These slides have pictures from the web.',
    showPictures: 'Show them',
  },
  presentationViewer: {
    unreadable: 'This presentation can’t be read here. Its file can be downloaded.',
  },
});
