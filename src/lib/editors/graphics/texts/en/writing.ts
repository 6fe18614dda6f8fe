import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'Write in the drawing',
      table: 'Insert a table',
      addRow: 'Add a row',
      addColumn: 'Add a column',
      size: 'Size of the cell',
      wider: 'Widen the column',
      narrower: 'Narrow the column',
      higher: 'Make the row taller',
      lower: 'Make the row shorter',
      words: 'words',
      cell: 'Cell, row {{row}}, column {{column}}',
      emptyCell: 'This cell is empty.',
      noCellBeside: 'There is no cell of the same size there.',
      notJoined: 'This cell is not merged.',
      failed: 'Writing in the drawing could not start. The drawing is shown as before.',
    },
    selectedOne: '{{n}} shape selected',
    selectedMany: '{{n}} shapes selected',
  },
  common: { state: 'Status' },
  statusBar: {
    resetZoom: 'Back to actual size',
    snapToGrid: 'Snap to the grid',
    gridStep: 'Grid: {{step}}',
    off: 'off',
  },
});
