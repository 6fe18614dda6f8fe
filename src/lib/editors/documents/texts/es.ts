import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documents: {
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
      equation: 'Ecuación',
      object: 'Objeto',
    },
    emptyField: 'Haz clic para escribir',
    protected: 'Protegido contra cambios',
    final: 'Marcado como final',
    signed: 'Firmado',
  },
});
