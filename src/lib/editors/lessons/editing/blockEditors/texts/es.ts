import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  blockEditor: {
    reorder: 'Orden',
    pointOne: '{{points}} punto',
    pointsMany: '{{points}} puntos',
    mediaLoading: 'Subiendo…',
    replaceMedia: 'Reemplazar…',
    removeMedia: 'Quitar',
    chooseMedia: {
      image: 'Elegir una imagen…',
      video: 'Elegir un vídeo…',
      audio: 'Elegir un sonido…',
    },
    media: { image: 'Imagen', video: 'Vídeo', audio: 'Sonido' },
  },
});
