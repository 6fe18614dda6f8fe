import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    deckOpenDemo: 'Beispiel öffnen',
    exportTitle: 'Präsentation herunterladen',
    formatDvo: 'Um hier weiterzumachen (.dvo)',
    creatingSlides: 'Die Folien entstehen…',
    presentationOpening: '{{label}} wird geöffnet…',
    presentationUnreadable: '{{label}} kann hier nicht gelesen werden.',
    versionOpening: 'Die Folien dieser Version kommen…',
    versionUnreadable: 'Diese Version kann hier nicht gezeigt werden.',
    theCommentedSlide: 'die kommentierte Folie',
  },
  artifactPage: {
    openingDeck: 'Präsentation wird geöffnet…',
  },
  decks: {
    new: 'Präsentation',
    untitled: 'Präsentation ohne Titel',
    webPictures: 'Diese Folien enthalten Bilder aus dem Web.',
    showPictures: 'Bilder anzeigen',
  },
  presentationViewer: {
    unreadable:
      'Diese Präsentation kann hier nicht gelesen werden. Ihre Datei kann heruntergeladen werden.',
  },
});
