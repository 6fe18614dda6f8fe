import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    present: 'Presenta',
    presentationOpening: 'Apertura di {{label}}…',
    presentationUnreadable: '{{label}} non si può leggere qui.',
  },
  presentationViewer: {
    unreadable: 'Questa presentazione non si può leggere qui. Il suo file si può scaricare.',
    notYet: 'Le diapositive di questa presentazione non si possono ancora mostrare qui.',
  },
});
