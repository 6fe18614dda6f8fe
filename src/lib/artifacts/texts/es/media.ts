import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/media.ts';

export default translationOf<typeof french>()({
  media: {
    read: 'Leer el texto',
    follow: 'Seguir la lectura',
    transcript: 'Lo que se dice',
    captionsLabel: 'Subtítulos',
    credit: 'Autor y derechos',
    creditSource: 'Fuente',
    creditModified: 'Modificado',
    aiGenerated: 'Creado con IA',
  },
  artifactPage: { editAnnotate: 'Dibujar y escribir en esta imagen' },
  artifactPanel: {
    noImage: 'Esta imagen no tiene archivo.',
    noVideo: 'Este vídeo no tiene archivo.',
    noModel3d: 'Este modelo no tiene archivo.',
    workspaceLabel: 'Carpeta de trabajo',
    model3dUnsupportedCompression:
      'Este modelo está comprimido de una forma que no se puede mostrar aquí.',
    model3dLoadFailed: 'No se pudo abrir este modelo.',
  },
});
