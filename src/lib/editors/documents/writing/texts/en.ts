import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Text of the document',
    howToLeave: 'Escape, then Tab leaves the page.',
    waiting: 'What you type appears as soon as the editor is ready.',
    refused: {
      readOnly: 'This part of the document cannot be changed.',
      lineBreak: 'A form field takes no line breaks.',
      sectionEnd:
        'A section ends within your selection and has to stay. Select what stands before its end, or after it.',
      trackedTable: 'Changes in tables cannot be tracked. Turn off “Track changes” to write here.',
    },
    note: 'Note {{number}}',
    plainNote: 'Note',
    deleteNote: 'Delete note',
    noteDone: 'Done',
    unreadableBlockInFile: '[This part could not be saved]',
    previousPage: 'Previous page',
    nextPage: 'Next page',
    pageOf: 'Page {{page}} of {{count}}',
    zone: {
      header: 'Header',
      footer: 'Footer',
      firstHeader: 'Header of the first page',
      firstFooter: 'Footer of the first page',
      evenHeader: 'Header of even pages',
      evenFooter: 'Footer of even pages',
      howToLeave: 'Escape leads back to the text.',
    },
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
