import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    workbookSheets: 'Fogli',
    workbookSheetEmpty: 'Questo foglio è vuoto',
    workbookSheetWriting: 'In corso',
    workbookSheetWritingText: 'Un agente compila questo foglio',
    workbookSheetPlanned: 'Previsto',
    workbookSheetPlannedText: 'Questo foglio viene dopo',
    workbookOpening: 'Apertura di {{label}}…',
    workbookUnreadable: '{{label}} non si può leggere qui.',
    workbookSheetTabWriting: 'Un agente sta scrivendo questo foglio',
    workbookSheetTabPlanned: 'Un agente scriverà questo foglio',
    workbookSheetTabFresh: 'Nuovo',
  },
  sheets: {
    new: 'Cartella di lavoro',
    untitled: 'Cartella di lavoro senza titolo',
    bar: 'Contenuto della cella',
    reference: 'Cella',
    content: 'Valore o formula',
    tooMany: 'Troppe celle in una volta. Ne scelga di meno.',
    howToLeave: 'Esc, poi Tab, esce dalle celle.',
    calculating: 'Calcolo in corso…',
    notCalculated: 'Non calcolato',
    filled: 'Un’unica formula riempie {{range}}. Le sue celle non si modificano una per una.',
    slip: 'Questa formula non si può leggere da «{{from}}» in poi.',
    unwritten:
      '{{cells}} non si {{count:può|possono}} salvare nel file e {{count:resta|restano}} su questo dispositivo. Tutto il resto è salvato.',
    charts: '{{count}} {{count:grafico|grafici}}',
    pictures: '{{count}} {{count:immagine|immagini}}',
    conditions: '{{count}} {{count:formattazione condizionale|formattazioni condizionali}}',
    inFile: '{{things}} {{count:è|sono}} nel file',
    unreadable: 'Questa cartella di lavoro non si può leggere qui. Il suo file si può scaricare.',
    printedInPart: 'Stampato fino alla riga {{row}}. Il foglio continua.',
    conflict: '{{cell}} è stata cambiata due volte: «{{mine}}» qui, «{{theirs}}» altrove.',
    sheetGone: 'Il foglio di {{cell}} non è più lo stesso. Avevi scritto «{{mine}}».',
    takeMine: 'Tieni il mio',
    leaveTheirs: 'Lascia l’altro',
    nothing: 'vuoto',
  },
});
