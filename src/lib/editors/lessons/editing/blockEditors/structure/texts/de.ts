import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  structureEditor: {
    table: 'Tabelle',
    phHeader: 'Spaltentitel',
    headerOf: 'Titel der Spalte {{column}}',
    cellOf: 'Zeile {{row}}, Spalte {{column}}',
    deleteColumn: 'Spalte {{number}} löschen',
    deleteRow: 'Zeile {{number}} löschen',
    addRowShort: 'Zeile hinzufügen',
    addColumnShort: 'Spalte hinzufügen',

    phListItem: 'Listenpunkt',
    phIconNameOptional: 'Name eines Symbols (optional)',
    listPreChecked: 'Von Anfang an abgehakt',
    deleteItem: 'Punkt löschen',
    addItem: 'Punkt hinzufügen',

    progressState: 'Stand',
    progressDone: 'Fertig',
    progressCurrent: 'Läuft',
    progressUpcoming: 'Folgt noch',
    phSegmentLabel: 'Name des Abschnitts',
    deleteSegment: 'Abschnitt löschen',
    addSegment: 'Abschnitt hinzufügen',

    xapiEventBadge: 'Protokoll',
    xapiEventHidden: 'Ereignis fürs Protokoll – Lernende sehen es nicht',

    phButtonLabel: 'Text des Knopfs',
    deleteButton: 'Knopf löschen',
    phRevealedContentOptional: 'Was der Knopf zeigt (optional)',
    phUrl: 'Webadresse',
    addButton: 'Knopf hinzufügen',

    phTitleOptional: 'Titel (optional)',
    phNote: 'Text der Notiz …',
    phStatement: 'Deine Aussage, hervorgehoben …',

    phTitleEgReferences: 'Titel, etwa „Quellen“',
    phSourceTitle: 'Titel der Quelle',
    phAuthors: 'Autoren',
    phYear: 'Jahr',
    phPublisher: 'Verlag',
    deleteSource: 'Quelle löschen',
    addSource: 'Quelle hinzufügen',

    trend: 'Trend',
    trendUp: 'Steigend',
    trendDown: 'Fallend',
    trendFlat: 'Stabil',
    figure: 'Zahl',
    phLabel: 'Was die Zahl sagt',
    phContextOptional: 'Zusammenhang (optional)',
    phEyebrowOptional: 'Zeile über dem Titel (optional)',
    phSummaryOptional: 'Fazit (optional)',
    deleteFigure: 'Zahl löschen',
    addFigure: 'Zahl hinzufügen',

    leftColumn: 'Linke Spalte',
    phLeftContent: 'Text links',
    rightColumn: 'Rechte Spalte',
    phRightContent: 'Text rechts',
  },
});
