import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    documentLeaveTitle: 'Save your changes?',
    documentLeaveText: 'This document has changes that aren’t saved yet.',
    documentLeaveKeep: 'Keep editing',
    documentLeaveDiscard: 'Discard',
    documentSave: 'Save',
    documentDone: 'Done',
    documentZoneLeave: 'Done',
    documentStatus: {
      conflict: 'Not saved: the document was changed elsewhere.',
      failed: 'Not saved. Try again in a moment.',
    },
  },
  documents: {
    commentWhole: 'The whole document',
    commentPassage: '“{{quote}}”',
    newDocument: 'Document',
    untitledDocument: 'Untitled document',
    newText: 'Text',
    untitledText: 'Untitled text',
    unreadableBlock: 'This part of the document can’t be shown here. It stays in the file.',
    tableTooLarge: 'This table is too large to be shown here. It stays in the file.',
    unshown: {
      picture: 'Picture',
      shape: 'Drawing',
      chart: 'Chart',
      diagram: 'Diagram',
      object: 'Object',
    },
    showSheets: 'Show the sheets',
    emptyField: 'Click to write',
    protected: 'Protected against changes',
    final: 'Marked as final',
    signed: 'Signed',
  },
});
