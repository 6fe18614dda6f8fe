import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'In die Zeichnung schreiben',
      table: 'Tabelle einfügen',
      addRow: 'Zeile hinzufügen',
      addColumn: 'Spalte hinzufügen',
      size: 'Grösse der Zelle',
      wider: 'Spalte verbreitern',
      narrower: 'Spalte verschmälern',
      higher: 'Zeile erhöhen',
      lower: 'Zeile verkleinern',
      words: 'Wörter',
      cell: 'Zelle, Zeile {{row}}, Spalte {{column}}',
      emptyCell: 'Diese Zelle ist leer.',
      noCellBeside: 'Dort steht keine gleich grosse Zelle.',
      notJoined: 'Diese Zelle ist nicht verbunden.',
      failed:
        'Das Schreiben in der Zeichnung konnte nicht beginnen. Sie sehen die Zeichnung wie zuvor.',
    },
    selectedOne: '{{n}} Form ausgewählt',
    selectedMany: '{{n}} Formen ausgewählt',
  },
  common: { state: 'Status' },
  statusBar: {
    resetZoom: 'Zurück zur Originalgrösse',
    snapToGrid: 'Am Raster ausrichten',
    gridStep: 'Raster: {{step}}',
    off: 'aus',
  },
});
