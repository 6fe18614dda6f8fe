import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Hinzugefügt',
    deleted: 'Gelöscht',
    replaced: 'Ersetzt',
    parted: 'Getrennt',
    notRecorded: 'Was hier drin geändert wird, wird nicht aufgezeichnet.',
    goto: 'Zu dieser Änderung',
  },
});
