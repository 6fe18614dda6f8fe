import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/host.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    conflict: {
      text: 'This presentation was changed elsewhere. What you did here isn’t saved yet.',
      keepMine: 'Keep mine',
      openNewer: 'Open the other version',
      ask: 'Open the other version?',
      lost: 'What you have done here since it was last saved will be lost.',
    },
    replaceAsk: 'Replace this presentation?',
    replaceText: 'It stays among the versions, where you can bring it back.',
    replaceOk: 'Replace',
    replaceUnsaved: 'Your latest changes aren’t saved yet. Try again in a moment.',
    openAgain: 'Open the presentation again',
    exportMissing:
      '{{n}} {{n:file|files}} couldn’t be fetched and {{n:is|are}} missing in the export.',
    exportSave: 'Save it anyway',
    slideText: 'Text of the slide',
    textAtCaret: 'Text you are editing',
    slideCanvas: 'Slide {{n}} of {{count}}',
    stripFold: 'Hide the slides',
    stripActs: 'Actions for slide {{n}}',
    stripAdd: 'Add after it',
    stripUp: 'Move up',
    stripDown: 'Move down',
    stripSkip: 'Skip when presenting',
    stripSkipped: 'Skipped',
    stripMoved: 'Slide moved: {{n}} of {{count}}',
  },
});
