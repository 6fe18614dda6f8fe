import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    documentLeaveTitle: '¿Guardar los cambios?',
    documentLeaveText: 'Este documento tiene cambios que aún no se han guardado.',
    documentLeaveKeep: 'Seguir editando',
    documentLeaveDiscard: 'Descartar',
    documentSave: 'Guardar',
    documentDone: 'Listo',
    documentZoneLeave: 'Listo',
    documentStatus: {
      conflict: 'No se ha guardado: el documento se ha modificado en otro lugar.',
      failed: 'No se ha guardado. Inténtalo de nuevo en un momento.',
    },
  },
  documents: {
    commentWhole: 'Todo el documento',
    commentPassage: '«{{quote}}»',
    newDocument: 'Documento',
    untitledDocument: 'Documento sin título',
    newText: 'Texto',
    untitledText: 'Texto sin título',
    unreadableBlock: 'Esta parte del documento no se puede mostrar aquí. Permanece en el archivo.',
    tableTooLarge: 'Esta tabla es demasiado grande para mostrarse aquí. Permanece en el archivo.',
    unshown: {
      picture: 'Imagen',
      shape: 'Dibujo',
      chart: 'Gráfico',
      diagram: 'Diagrama',
      object: 'Objeto',
    },
    showSheets: 'Mostrar las hojas',
    emptyField: 'Haz clic para escribir',
    protected: 'Protegido contra cambios',
    final: 'Marcado como final',
    signed: 'Firmado',
  },
});
