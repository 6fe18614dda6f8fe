import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  blockEditor: {
    reorder: 'Order',
    pointOne: '{{points}} point',
    pointsMany: '{{points}} points',
    mediaLoading: 'Uploading…',
    replaceMedia: 'Replace…',
    removeMedia: 'Remove',
    chooseMedia: { image: 'Choose a picture…', video: 'Choose a film…', audio: 'Choose a sound…' },
    media: { image: 'Picture', video: 'Film', audio: 'Sound' },
  },
});
