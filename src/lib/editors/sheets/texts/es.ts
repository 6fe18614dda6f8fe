import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    workbookSheets: 'Hojas',
    workbookSheetEmpty: 'Esta hoja está vacía',
    workbookSheetWriting: 'En curso',
    workbookSheetWritingText: 'Un agente rellena esta hoja',
    workbookSheetPlanned: 'Prevista',
    workbookSheetPlannedText: 'Esta hoja viene después',
    workbookOpening: 'Abriendo {{label}}…',
    workbookUnreadable: '{{label}} no se puede leer aquí.',
    workbookSheetTabWriting: 'Un agente está escribiendo esta hoja',
    workbookSheetTabPlanned: 'Un agente escribirá esta hoja',
    workbookSheetTabFresh: 'Nueva',
  },
  sheets: {
    new: 'Libro de cálculo',
    untitled: 'Libro de cálculo sin título',
    bar: 'Contenido de la celda',
    reference: 'Celda',
    content: 'Valor o fórmula',
    tooMany: 'Demasiadas celdas a la vez. Elige menos.',
    howToLeave: 'Escape y después Tab salen de las celdas.',
    calculating: 'Calculando…',
    notCalculated: 'Sin calcular',
    filled: 'Una sola fórmula ocupa {{range}}. Sus celdas no se pueden cambiar por separado.',
    slip: 'Esta fórmula no se puede leer a partir de «{{from}}».',
    unwritten:
      '{{cells}} no se {{count:puede|pueden}} guardar en el archivo y {{count:queda|quedan}} en este dispositivo. Todo lo demás está guardado.',
    charts: '{{count}} {{count:gráfico|gráficos}}',
    pictures: '{{count}} {{count:imagen|imágenes}}',
    conditions: '{{count}} {{count:formato condicional|formatos condicionales}}',
    inFile: '{{things}} {{count:está|están}} en el archivo',
    unreadable: 'Este libro de cálculo no se puede leer aquí. Su archivo se puede descargar.',
    printedInPart: 'Impreso hasta la fila {{row}}. La hoja continúa.',
    conflict: '{{cell}} se cambió dos veces: «{{mine}}» aquí, «{{theirs}}» en otro lugar.',
    sheetGone: 'La hoja de {{cell}} ya no es la misma. Habías escrito «{{mine}}».',
    takeMine: 'Usar el mío',
    leaveTheirs: 'Dejar el otro',
    nothing: 'vacío',
  },
});
