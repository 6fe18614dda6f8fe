import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'In die Zeichnung schreiben',
      table: 'Tabelle einfügen',
      addRow: 'Zeile hinzufügen',
      addColumn: 'Spalte hinzufügen',
      words: 'Wörter',
      cell: 'Zelle, Zeile {{row}}, Spalte {{column}}',
      emptyCell: 'Diese Zelle ist leer.',
      noCellBeside: 'Dort steht keine gleich grosse Zelle.',
      notJoined: 'Diese Zelle ist nicht verbunden.',
      failed:
        'Das Schreiben in der Zeichnung konnte nicht beginnen. Sie sehen die Zeichnung wie zuvor.',
    },
  },
});
