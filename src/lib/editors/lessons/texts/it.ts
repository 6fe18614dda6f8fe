import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifacts: {
    newFlow: 'Lezione',
    untitledFlow: 'Lezione senza titolo',
    pickTemplateHint: 'Scegli da che cosa cominciare. Tutto si può cambiare dopo.',
    creatingDocument: 'La lezione viene creata…',
  },
  flowViewer: {
    kind: 'Lezione',
    openingPackage: 'Apertura della lezione…',
    bridgeUnavailable: 'Qui non si possono aprire lezioni.',
    openFailed: 'Questa lezione non si può aprire: {{error}}',
    notAFlow: 'Questo file non è una lezione, ma «{{kind}}».',
    noSections: 'non ha sezioni',
    missing: 'il suo file non si trova',
    downloadDvf: 'Scarica la lezione (.dvf)',
    webPictures: 'Questa lezione contiene video, suoni o immagini dal web.',
    showPictures: 'Mostrali',
    begins: 'Le prime sezioni stanno arrivando…',
    downloadFailed: 'Non è stato possibile scaricare la lezione.',
  },
});
