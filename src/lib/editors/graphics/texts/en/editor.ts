import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/editor.ts';

export default translationOf<typeof french>()({
  dvgEditor: {
    unreadableTitle: 'This drawing can’t be read',
    notJson: 'Its file is damaged. An earlier version can be restored.',
    notAScene:
      'Its file holds something other than a drawing ({{where}}). An earlier version can be restored.',
    readFailed: 'The service didn’t answer. Nothing is lost.',
    readAgain: 'Read again',
    openVersions: 'Versions',
    notShownTitle: 'This drawing can’t be shown',
    notShownText: 'Its content is intact. Read it again, or open an earlier version.',
    comments: {
      goto: 'Show the shape',
      orphan: 'Shape deleted',
      hint: 'Choose a shape, then write below.',
    },
    conflict: {
      text: 'This drawing has been changed elsewhere too.',
      keepMine: 'Keep both',
      openNewer: 'Open the newer one',
    },
  },
  textEditor: {
    upToDate: 'Everything is saved',
  },
  artifacts: {
    attachToMessage: 'Attach to the message',
    exportEllipsis: 'Exporting…',
  },
});
