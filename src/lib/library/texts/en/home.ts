import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/home.ts';

export default translationOf<typeof french>()({
  library: {
    home: 'Library',
    places: 'Places',
    pinned: 'Pinned',
    sharedWithMe: 'Shared with me',
    sharedByMe: 'Shared by me',
    chooseSource: 'choose another place',
    up: 'one level up',
    newShares: '{{n}} new',
    recents: 'Recently opened',
    noRecents: 'What you open will appear here.',
    ownedBy: 'By {{name}}',
    sharedWithMeHint: 'What others gave you',
    sharedByMeHint: 'What you gave others',
    recentsFailed: 'The recent files couldn’t be loaded.',
  },
  contextMenu: {
    pinToSidebar: 'Pin',
    unpinFromSidebar: 'Unpin',
    moveToProject: 'Move to a project…',
  },
});
