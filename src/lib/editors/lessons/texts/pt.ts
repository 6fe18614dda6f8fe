import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifacts: {
    newFlow: 'Lição',
    untitledFlow: 'Lição sem título',
    pickTemplateHint: 'Escolher por onde começar. Tudo pode ser mudado depois.',
    creatingDocument: 'A lição está a ser criada…',
  },
  flowViewer: {
    kind: 'Lição',
    openingPackage: 'A abrir a lição…',
    bridgeUnavailable: 'Não é possível abrir lições aqui.',
    openFailed: 'Esta lição não pode ser aberta: {{error}}',
    notAFlow: 'Este ficheiro não é uma lição, mas «{{kind}}».',
    noSections: 'não tem secções',
    missing: 'o seu ficheiro não foi encontrado',
    downloadDvf: 'Transferir a lição (.dvf)',
    webPictures: 'Esta lição tem vídeos, sons ou imagens da Web.',
    showPictures: 'Mostrá-los',
    begins: 'As primeiras secções estão a chegar…',
    downloadFailed: 'Não foi possível transferir a lição.',
  },
});
