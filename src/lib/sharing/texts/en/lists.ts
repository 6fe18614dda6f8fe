import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/lists.ts';

export default translationOf<typeof french>()({
  library: {
    sortShared: 'Date shared',
    sharedOn: 'Shared',
    sharedFrom: 'From',
    sharedTo: 'Shared with',
    sharedNothing: 'Nothing is shared with you',
    sharedNothingHint: 'What others give you appears here.',
    sharedNoneOfKind: 'Nothing of this kind',
    givenNothing: 'You share nothing',
    givenNothingHint: '“Share” is in the menu of every file and folder.',
    newestShares: 'Newest',
    olderShares: 'Older',
    shareGone: '“{{name}}” is no longer shared with you.',
    sharesGone: '{{n}} items are no longer shared with you.',
  },
  artifacts: {
    sharedFolderBy: 'Shared by {{name}}',
    sharedFolderGone: 'This folder is no longer shared with you',
    sharedFolderEmpty: 'This folder is empty',
  },
});
