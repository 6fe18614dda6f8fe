import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    fileMenu: 'File',
    deckNew: 'New presentation',
    deckOpenDemo: 'Open a sample',
    deckOpenPptx: 'Open a .pptx file',
    exportChoice: 'Download…',
    exportTitle: 'Download the presentation',
    formatDvo: 'To go on here (.dvo)',
    formatPptx: 'PowerPoint (.pptx)',
    assistant: '{{agent}} assistant',
    redo: 'Redo',
    nothingToUndo: 'Nothing to undo',
    nothingToRedo: 'Nothing to redo',
    loadingPresentation: 'The presentation is still opening',
    presentOptions: 'Other ways to present',
    presenterMode: 'With notes',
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
  },
  presentationViewer: {
    unreadable: 'This presentation can’t be read here. Its file can be downloaded.',
    notYet: 'The slides of this presentation can’t be shown here yet.',
  },
});
