import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  structureEditor: {
    table: 'Tabella',
    phHeader: 'Titolo della colonna',
    headerOf: 'Titolo della colonna {{column}}',
    cellOf: 'Riga {{row}}, colonna {{column}}',
    deleteColumn: 'Elimina la colonna {{number}}',
    deleteRow: 'Elimina la riga {{number}}',
    addRowShort: 'Aggiungi una riga',
    addColumnShort: 'Aggiungi una colonna',

    phListItem: 'Elemento dell’elenco',
    phIconNameOptional: 'Nome di un’icona (facoltativo)',
    listPreChecked: 'Spuntato dall’inizio',
    deleteItem: 'Elimina l’elemento',
    addItem: 'Aggiungi un elemento',

    progressState: 'Avanzamento',
    progressDone: 'Completata',
    progressCurrent: 'In corso',
    progressUpcoming: 'Da fare',
    phSegmentLabel: 'Nome della tappa',
    deleteSegment: 'Elimina la tappa',
    addSegment: 'Aggiungi una tappa',

    xapiEventBadge: 'Tracciamento',
    xapiEventHidden: 'evento di tracciamento – chi impara non lo vede',

    phButtonLabel: 'Testo del pulsante',
    deleteButton: 'Elimina il pulsante',
    phRevealedContentOptional: 'Ciò che il pulsante mostra (facoltativo)',
    phUrl: 'Indirizzo web',
    addButton: 'Aggiungi un pulsante',

    phTitleOptional: 'Titolo (facoltativo)',
    phNote: 'Testo della nota…',
    phStatement: 'La tua affermazione, in evidenza…',

    phTitleEgReferences: 'Titolo, per esempio «Fonti»',
    phSourceTitle: 'Titolo della fonte',
    phAuthors: 'Autori',
    phYear: 'Anno',
    phPublisher: 'Editore',
    deleteSource: 'Elimina la fonte',
    addSource: 'Aggiungi una fonte',

    trend: 'Tendenza',
    trendUp: 'In aumento',
    trendDown: 'In calo',
    trendFlat: 'Stabile',
    figure: 'Cifra',
    phLabel: 'Che cosa dice la cifra',
    phContextOptional: 'Contesto (facoltativo)',
    phEyebrowOptional: 'Occhiello (facoltativo)',
    phSummaryOptional: 'Conclusione (facoltativa)',
    deleteFigure: 'Elimina la cifra',
    addFigure: 'Aggiungi una cifra',

    leftColumn: 'Colonna sinistra',
    phLeftContent: 'Testo a sinistra',
    rightColumn: 'Colonna destra',
    phRightContent: 'Testo a destra',
  },
});
