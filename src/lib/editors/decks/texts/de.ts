import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    fileMenu: 'Datei',
    deckNew: 'Neue Präsentation',
    deckOpenDemo: 'Beispiel öffnen',
    deckOpenPptx: '.pptx-Datei öffnen',
    exportChoice: 'Herunterladen…',
    exportTitle: 'Präsentation herunterladen',
    formatDvo: 'Um hier weiterzumachen (.dvo)',
    formatPptx: 'PowerPoint (.pptx)',
    assistant: '{{agent}}-Assistent',
    redo: 'Wiederholen',
    nothingToUndo: 'Nichts rückgängig zu machen',
    nothingToRedo: 'Nichts zu wiederholen',
    loadingPresentation: 'Die Präsentation wird noch geöffnet',
    presentOptions: 'Andere Arten zu präsentieren',
    presenterMode: 'Mit Notizen',
    creatingSlides: 'Die Folien entstehen…',
    presentationOpening: '{{label}} wird geöffnet …',
    presentationUnreadable: '{{label}} kann hier nicht gelesen werden.',
    versionOpening: 'Die Folien dieser Version kommen …',
    versionUnreadable: 'Diese Version kann hier nicht gezeigt werden.',
    theCommentedSlide: 'die kommentierte Folie',
  },
  artifactPage: {
    openingDeck: 'Präsentation wird geöffnet…',
  },
  decks: {
    new: 'Präsentation',
    untitled: 'Präsentation ohne Titel',
  },
  presentationViewer: {
    unreadable:
      'Diese Präsentation kann hier nicht gelesen werden. Ihre Datei kann heruntergeladen werden.',
    notYet: 'Die Folien dieser Präsentation können hier noch nicht gezeigt werden.',
  },
});
