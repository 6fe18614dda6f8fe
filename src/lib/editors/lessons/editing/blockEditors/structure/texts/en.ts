import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  structureEditor: {
    table: 'Table',
    phHeader: 'Column title',
    headerOf: 'Title of column {{column}}',
    cellOf: 'Row {{row}}, column {{column}}',
    deleteColumn: 'Delete column {{number}}',
    deleteRow: 'Delete row {{number}}',
    addRowShort: 'Add a row',
    addColumnShort: 'Add a column',

    phListItem: 'List item',
    phIconNameOptional: 'Name of an icon (optional)',
    listPreChecked: 'Ticked from the start',
    deleteItem: 'Delete the item',
    addItem: 'Add an item',

    progressState: 'Progress',
    progressDone: 'Done',
    progressCurrent: 'In progress',
    progressUpcoming: 'To come',
    phSegmentLabel: 'Name of the stage',
    deleteSegment: 'Delete the stage',
    addSegment: 'Add a stage',

    xapiEventBadge: 'Tracking',
    xapiEventHidden: 'tracking event – learners do not see it',

    phButtonLabel: 'Text of the button',
    deleteButton: 'Delete the button',
    phRevealedContentOptional: 'What the button reveals (optional)',
    phUrl: 'Web address',
    addButton: 'Add a button',

    phTitleOptional: 'Title (optional)',
    phNote: 'Text of the note…',
    phStatement: 'Your statement, set apart…',

    phTitleEgReferences: 'Title, such as “References”',
    phSourceTitle: 'Title of the source',
    phAuthors: 'Authors',
    phYear: 'Year',
    phPublisher: 'Publisher',
    deleteSource: 'Delete the source',
    addSource: 'Add a source',

    trend: 'Trend',
    trendUp: 'Rising',
    trendDown: 'Falling',
    trendFlat: 'Steady',
    figure: 'Figure',
    phLabel: 'What the figure says',
    phContextOptional: 'Context (optional)',
    phEyebrowOptional: 'Line above the title (optional)',
    phSummaryOptional: 'Conclusion (optional)',
    deleteFigure: 'Delete the figure',
    addFigure: 'Add a figure',

    leftColumn: 'Left column',
    phLeftContent: 'Text on the left',
    rightColumn: 'Right column',
    phRightContent: 'Text on the right',
  },
});
