import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  blockEditor: {
    reorder: 'Ordine',
    pointOne: '{{points}} punto',
    pointsMany: '{{points}} punti',
    mediaLoading: 'Caricamento…',
    replaceMedia: 'Sostituisci…',
    removeMedia: 'Rimuovi',
    chooseMedia: {
      image: 'Scegli un’immagine…',
      video: 'Scegli un filmato…',
      audio: 'Scegli un suono…',
    },
    media: { image: 'Immagine', video: 'Filmato', audio: 'Suono' },
  },
});
