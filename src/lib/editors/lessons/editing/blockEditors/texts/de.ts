import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  blockEditor: {
    reorder: 'Reihenfolge',
    pointOne: '{{points}} Punkt',
    pointsMany: '{{points}} Punkte',
    mediaLoading: 'Wird hochgeladen …',
    replaceMedia: 'Ersetzen …',
    removeMedia: 'Entfernen',
    chooseMedia: { image: 'Bild wählen …', video: 'Film wählen …', audio: 'Ton wählen …' },
    media: { image: 'Bild', video: 'Film', audio: 'Ton' },
  },
});
