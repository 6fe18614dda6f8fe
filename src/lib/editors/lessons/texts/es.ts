import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifacts: {
    newFlow: 'Lección',
    untitledFlow: 'Lección sin título',
    pickTemplateHint: 'Elige con qué empezar. Todo se puede cambiar después.',
    creatingDocument: 'La lección se está creando…',
  },
  flowViewer: {
    kind: 'Lección',
    openingPackage: 'Abriendo la lección…',
    bridgeUnavailable: 'Aquí no se pueden abrir lecciones.',
    openFailed: 'Esta lección no se puede abrir: {{error}}',
    notAFlow: 'Este archivo no es una lección, sino «{{kind}}».',
    noSections: 'no tiene secciones',
    missing: 'no se encuentra su archivo',
    downloadDvf: 'Descargar la lección (.dvf)',
    webPictures: 'Esta lección tiene vídeos, sonidos o imágenes de la web.',
    showPictures: 'Mostrarlos',
    begins: 'Las primeras secciones están en camino…',
    downloadFailed: 'No se pudo descargar la lección.',
  },
});
