import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Added',
    deleted: 'Deleted',
    replaced: 'Replaced',
    parted: 'Parted',
    notRecorded: 'What is changed in here is not tracked.',
    goto: 'Go to this change',
  },
});
