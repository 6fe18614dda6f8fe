import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  structureEditor: {
    table: 'Tabla',
    phHeader: 'Título de columna',
    headerOf: 'Título de la columna {{column}}',
    cellOf: 'Fila {{row}}, columna {{column}}',
    deleteColumn: 'Eliminar la columna {{number}}',
    deleteRow: 'Eliminar la fila {{number}}',
    addRowShort: 'Añadir una fila',
    addColumnShort: 'Añadir una columna',

    phListItem: 'Elemento de la lista',
    phIconNameOptional: 'Nombre de un icono (opcional)',
    listPreChecked: 'Marcado desde el principio',
    deleteItem: 'Eliminar el elemento',
    addItem: 'Añadir un elemento',

    progressState: 'Progreso',
    progressDone: 'Terminada',
    progressCurrent: 'En curso',
    progressUpcoming: 'Pendiente',
    phSegmentLabel: 'Nombre de la etapa',
    deleteSegment: 'Eliminar la etapa',
    addSegment: 'Añadir una etapa',

    xapiEventBadge: 'Seguimiento',
    xapiEventHidden: 'evento de seguimiento: los alumnos no lo ven',

    phButtonLabel: 'Texto del botón',
    deleteButton: 'Eliminar el botón',
    phRevealedContentOptional: 'Lo que muestra el botón (opcional)',
    phUrl: 'Dirección web',
    addButton: 'Añadir un botón',

    phTitleOptional: 'Título (opcional)',
    phNote: 'Texto de la nota…',
    phStatement: 'Tu afirmación destacada…',

    phTitleEgReferences: 'Título, por ejemplo «Referencias»',
    phSourceTitle: 'Título de la fuente',
    phAuthors: 'Autores',
    phYear: 'Año',
    phPublisher: 'Editorial',
    deleteSource: 'Eliminar la fuente',
    addSource: 'Añadir una fuente',

    trend: 'Tendencia',
    trendUp: 'Al alza',
    trendDown: 'A la baja',
    trendFlat: 'Estable',
    figure: 'Cifra',
    phLabel: 'Lo que dice la cifra',
    phContextOptional: 'Contexto (opcional)',
    phEyebrowOptional: 'Antetítulo (opcional)',
    phSummaryOptional: 'Conclusión (opcional)',
    deleteFigure: 'Eliminar la cifra',
    addFigure: 'Añadir una cifra',

    leftColumn: 'Columna izquierda',
    phLeftContent: 'Texto a la izquierda',
    rightColumn: 'Columna derecha',
    phRightContent: 'Texto a la derecha',
  },
});
