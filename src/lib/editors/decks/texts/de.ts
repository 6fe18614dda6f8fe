import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    present: 'Präsentieren',
    presentationOpening: '{{label}} wird geöffnet …',
    presentationUnreadable: '{{label}} kann hier nicht gelesen werden.',
  },
  presentationViewer: {
    unreadable:
      'Diese Präsentation kann hier nicht gelesen werden. Ihre Datei kann heruntergeladen werden.',
    notYet: 'Die Folien dieser Präsentation können hier noch nicht gezeigt werden.',
  },
});
