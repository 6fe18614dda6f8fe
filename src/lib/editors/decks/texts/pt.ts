import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    deckOpenDemo: 'Abrir um exemplo',
    exportTitle: 'Transferir a apresentação',
    formatDvo: 'Para continuar aqui (.dvo)',
    creatingSlides: 'Os diapositivos estão a chegar…',
    presentationOpening: 'A abrir {{label}}…',
    presentationUnreadable: '{{label}} não pode ser lido aqui.',
    versionOpening: 'Os diapositivos desta versão estão a chegar…',
    versionUnreadable: 'Esta versão não pode ser mostrada aqui.',
    theCommentedSlide: 'o diapositivo comentado',
  },
  artifactPage: {
    openingDeck: 'A abrir a apresentação…',
  },
  decks: {
    new: 'Apresentação',
    untitled: 'Apresentação sem título',
    webPictures: 'Estes diapositivos têm imagens da Web.',
    showPictures: 'Mostrá-las',
  },
  presentationViewer: {
    unreadable: 'Esta apresentação não pode ser lida aqui. O seu ficheiro pode ser transferido.',
  },
});
