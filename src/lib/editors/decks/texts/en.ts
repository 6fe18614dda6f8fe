import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    present: 'Present',
    presentationOpening: 'Opening {{label}}…',
    presentationUnreadable: '{{label}} can’t be read here.',
  },
  presentationViewer: {
    unreadable: 'This presentation can’t be read here. Its file can be downloaded.',
    notYet: 'The slides of this presentation can’t be shown here yet.',
  },
});
