import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documents: {
    unreadableBlock: 'Esta parte do documento não pode ser mostrada aqui. Continua no ficheiro.',
    tableTooLarge: 'Esta tabela é demasiado grande para ser mostrada aqui. Continua no ficheiro.',
    unshown: {
      picture: 'Imagem',
      shape: 'Desenho',
      chart: 'Gráfico',
      diagram: 'Diagrama',
      equation: 'Equação',
      object: 'Objeto',
    },
    protected: 'Protegido contra alterações',
    final: 'Marcado como final',
    signed: 'Assinado',
  },
});
