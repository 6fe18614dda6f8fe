import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    present: 'Apresentar',
    presentationOpening: 'A abrir {{label}}…',
    presentationUnreadable: '{{label}} não pode ser lido aqui.',
  },
  presentationViewer: {
    unreadable: 'Esta apresentação não pode ser lida aqui. O seu ficheiro pode ser transferido.',
    notYet: 'Os diapositivos desta apresentação ainda não podem ser mostrados aqui.',
  },
});
