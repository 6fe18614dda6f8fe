import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    workbookSheets: 'Sheets',
    workbookSheetEmpty: 'This sheet is empty',
    workbookSheetWriting: 'Being written',
    workbookSheetWritingText: 'An agent is filling this sheet',
    workbookSheetPlanned: 'Planned',
    workbookSheetPlannedText: 'This sheet comes next',
    workbookOpening: 'Opening {{label}}…',
    workbookUnreadable: '{{label}} can’t be read here.',
    workbookSheetTabWriting: 'An agent is writing this sheet',
    workbookSheetTabPlanned: 'An agent will write this sheet',
    workbookSheetTabFresh: 'New',
  },
  sheets: {
    new: 'Spreadsheet',
    untitled: 'Untitled spreadsheet',
    bar: 'Content of the cell',
    reference: 'Cell',
    content: 'Value or formula',
    tooMany: 'Too many cells at once. Choose fewer of them.',
    howToLeave: 'Escape, then Tab leaves the cells.',
    calculating: 'Calculating…',
    notCalculated: 'Not calculated',
    filled: 'One formula fills {{range}}. Its cells can’t be changed one by one.',
    slip: 'This formula can’t be read from “{{from}}” on.',
    unwritten:
      '{{cells}} can’t be stored in the file, and {{count:stays|stay}} on this device. All else is stored.',
    charts: '{{count}} {{count:chart|charts}}',
    pictures: '{{count}} {{count:picture|pictures}}',
    conditions: '{{count}} conditional {{count:format|formats}}',
    inFile: '{{things}} {{count:is|are}} in the file',
    unreadable: 'This spreadsheet can’t be read here. Its file can be downloaded.',
    printedInPart: 'Printed up to row {{row}}. The sheet goes on.',
    conflict: '{{cell}} was changed twice: “{{mine}}” here, “{{theirs}}” elsewhere.',
    sheetGone: 'The sheet of {{cell}} is another one now. You had written “{{mine}}” there.',
    takeMine: 'Take mine',
    leaveTheirs: 'Leave the other',
    nothing: 'empty',
  },
});
