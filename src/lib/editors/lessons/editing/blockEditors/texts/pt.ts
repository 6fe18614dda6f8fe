import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  blockEditor: {
    reorder: 'Ordem',
    pointOne: '{{points}} ponto',
    pointsMany: '{{points}} pontos',
    mediaLoading: 'A enviar…',
    replaceMedia: 'Substituir…',
    removeMedia: 'Remover',
    chooseMedia: {
      image: 'Escolher uma imagem…',
      video: 'Escolher um vídeo…',
      audio: 'Escolher um som…',
    },
    media: { image: 'Imagem', video: 'Vídeo', audio: 'Som' },
  },
});
