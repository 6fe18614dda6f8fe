import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'Escribir en el dibujo',
      table: 'Insertar una tabla',
      addRow: 'Añadir una fila',
      addColumn: 'Añadir una columna',
      size: 'Tamaño de la celda',
      wider: 'Ensanchar la columna',
      narrower: 'Estrechar la columna',
      higher: 'Aumentar la altura de la fila',
      lower: 'Reducir la altura de la fila',
      words: 'palabras',
      cell: 'Celda, fila {{row}}, columna {{column}}',
      emptyCell: 'Esta celda está vacía.',
      noCellBeside: 'Ahí no hay ninguna celda del mismo tamaño.',
      notJoined: 'Esta celda no está combinada.',
      failed: 'No se ha podido empezar a escribir en el dibujo. El dibujo se muestra como antes.',
    },
    selectedOne: '{{n}} forma seleccionada',
    selectedMany: '{{n}} formas seleccionadas',
  },
  common: { state: 'Estado' },
  statusBar: {
    resetZoom: 'Volver al tamaño real',
    snapToGrid: 'Ajustar a la cuadrícula',
    gridStep: 'Cuadrícula: {{step}}',
    off: 'desactivada',
  },
});
