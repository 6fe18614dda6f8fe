import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Aggiunto',
    deleted: 'Eliminato',
    replaced: 'Sostituito',
    parted: 'Diviso',
    notRecorded: 'Ciò che si modifica qui dentro non viene registrato.',
    goto: 'Vai a questa modifica',
  },
});
