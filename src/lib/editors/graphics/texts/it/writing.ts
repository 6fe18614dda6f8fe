import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'Scrivi nel disegno',
      table: 'Inserisci una tabella',
      addRow: 'Aggiungi una riga',
      addColumn: 'Aggiungi una colonna',
      size: 'Dimensioni della cella',
      wider: 'Allarga la colonna',
      narrower: 'Restringi la colonna',
      higher: 'Aumenta l’altezza della riga',
      lower: 'Riduci l’altezza della riga',
      words: 'parole',
      cell: 'Cella, riga {{row}}, colonna {{column}}',
      emptyCell: 'Questa cella è vuota.',
      noCellBeside: 'Lì non c’è una cella della stessa dimensione.',
      notJoined: 'Questa cella non è unita.',
      failed:
        'Non è stato possibile iniziare a scrivere nel disegno. Il disegno appare come prima.',
    },
    selectedOne: '{{n}} forma selezionata',
    selectedMany: '{{n}} forme selezionate',
  },
  common: { state: 'Stato' },
  statusBar: {
    resetZoom: 'Torna alla dimensione reale',
    snapToGrid: 'Allinea alla griglia',
    gridStep: 'Griglia: {{step}}',
    off: 'disattivata',
  },
});
