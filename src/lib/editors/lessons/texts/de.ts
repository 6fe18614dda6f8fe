import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifacts: {
    newFlow: 'Lektion',
    untitledFlow: 'Lektion ohne Titel',
    pickTemplateHint: 'Wählen Sie, womit Sie beginnen. Alles lässt sich später ändern.',
    creatingDocument: 'Die Lektion wird angelegt…',
  },
  flowViewer: {
    kind: 'Lektion',
    openingPackage: 'Lektion wird geöffnet…',
    bridgeUnavailable: 'Lektionen können hier nicht geöffnet werden.',
    openFailed: 'Diese Lektion kann nicht geöffnet werden: {{error}}',
    notAFlow: 'Diese Datei ist keine Lektion, sondern „{{kind}}“.',
    noSections: 'sie hat keine Abschnitte',
    missing: 'ihre Datei ist nicht zu finden',
    downloadDvf: 'Lektion herunterladen (.dvf)',
    webPictures: 'Diese Lektion enthält Filme, Töne oder Bilder aus dem Web.',
    showPictures: 'Anzeigen',
    begins: 'Die ersten Abschnitte kommen…',
    downloadFailed: 'Die Lektion konnte nicht heruntergeladen werden.',
  },
});
