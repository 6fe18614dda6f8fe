import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Texto del documento',
    howToLeave: 'Escape y después Tab salen de la página.',
    waiting: 'Lo que escribas aparecerá en cuanto el editor esté listo.',
    noPicture: 'Esto no es una imagen que se pueda mostrar aquí.',
    refused: {
      readOnly: 'Esta parte del documento no se puede modificar.',
      lineBreak: 'Un campo de formulario no admite saltos de línea.',
      sectionEnd:
        'En la selección termina una sección, y su final debe quedarse. Selecciona solo lo que está antes o después.',
      trackedTable:
        'Los cambios en las tablas no se pueden registrar. Desactiva «Control de cambios» para escribir aquí.',
    },
    note: 'Nota {{number}}',
    plainNote: 'Nota',
    deleteNote: 'Eliminar la nota',
    noteDone: 'Listo',
    unreadableBlockInFile: '[Esta parte no se pudo guardar]',
    touch: {
      label: 'Texto seleccionado',
      cut: 'Cortar',
      copy: 'Copiar',
      paste: 'Pegar',
      refused: 'Tu navegador no lo permite aquí. Usa el teclado.',
    },
    previousPage: 'Página anterior',
    nextPage: 'Página siguiente',
    pageOf: 'Página {{page}} de {{count}}',
    zone: {
      header: 'Encabezado',
      footer: 'Pie de página',
      firstHeader: 'Encabezado de la primera página',
      firstFooter: 'Pie de la primera página',
      evenHeader: 'Encabezado de las páginas pares',
      evenFooter: 'Pie de las páginas pares',
      howToLeave: 'Escape vuelve al texto.',
    },
    find: {
      label: 'Buscar',
      both: 'Buscar y reemplazar',
      previous: 'Resultado anterior',
      next: 'Resultado siguiente',
      close: 'Cerrar la búsqueda',
      none: 'Sin resultados',
      count: '{{at}} de {{count}}',
      matchCase: 'Distinguir mayúsculas y minúsculas',
      wholeWord: 'Palabra completa',
      replacement: 'Reemplazar por',
      replace: 'Reemplazar',
      replaceAll: 'Reemplazar todo',
      replaced: '{{n}} {{n:reemplazo|reemplazos}}.',
      left: '{{n}} {{n:resultado no se pudo|resultados no se pudieron}} reemplazar.',
    },
    ruler: {
      label: 'Regla',
      marginLeft: 'Margen izquierdo',
      marginRight: 'Margen derecho',
      firstLine: 'Sangría de la primera línea',
      indentLeft: 'Sangría izquierda',
      indentRight: 'Sangría derecha',
      cm: 'cm',
    },
  },
});
