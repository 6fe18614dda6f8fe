import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Text of the document',
    howToLeave: 'Escape, then Tab leaves the page.',
    waiting: 'What you type appears as soon as the editor is ready.',
    note: 'Note {{number}}',
    plainNote: 'Note',
    deleteNote: 'Delete note',
    noteDone: 'Done',
    unreadableBlockInFile: '[This part could not be saved]',
    previousPage: 'Previous page',
    nextPage: 'Next page',
    pageOf: 'Page {{page}} of {{count}}',
    find: {
      label: 'Find',
      both: 'Find and replace',
      previous: 'Previous match',
      next: 'Next match',
      close: 'Close search',
      none: 'No match',
      count: '{{at}} of {{count}}',
      matchCase: 'Match case',
      wholeWord: 'Whole word',
      replacement: 'Replace with',
      replace: 'Replace',
      replaceAll: 'Replace all',
      replaced: '{{n}} {{n:replacement|replacements}}.',
      left: '{{n}} {{n:match|matches}} could not be replaced.',
    },
    ruler: {
      label: 'Ruler',
      marginLeft: 'Left margin',
      marginRight: 'Right margin',
      firstLine: 'First line indent',
      indentLeft: 'Left indent',
      indentRight: 'Right indent',
      cm: 'cm',
    },
  },
});
