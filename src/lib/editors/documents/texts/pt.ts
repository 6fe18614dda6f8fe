import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    documentLeaveTitle: 'Guardar as alterações?',
    documentLeaveText: 'Este documento tem alterações que ainda não foram guardadas.',
    documentLeaveKeep: 'Continuar a editar',
    documentLeaveDiscard: 'Rejeitar',
    documentSave: 'Guardar',
    documentDone: 'Concluir',
    documentZoneLeave: 'Concluir',
    documentStatus: {
      conflict: 'Não foi guardado: o documento foi alterado noutro lugar.',
      failed: 'Não foi guardado. Tente de novo daqui a pouco.',
    },
  },
  documents: {
    commentWhole: 'Todo o documento',
    commentPassage: '«{{quote}}»',
    newDocument: 'Documento',
    untitledDocument: 'Documento sem título',
    newText: 'Texto',
    untitledText: 'Texto sem título',
    unreadableBlock: 'Esta parte do documento não pode ser mostrada aqui. Continua no ficheiro.',
    tableTooLarge: 'Esta tabela é demasiado grande para ser mostrada aqui. Continua no ficheiro.',
    unshown: {
      picture: 'Imagem',
      shape: 'Desenho',
      chart: 'Gráfico',
      diagram: 'Diagrama',
      object: 'Objeto',
    },
    showSheets: 'Mostrar as folhas',
    emptyField: 'Clique para escrever',
    protected: 'Protegido contra alterações',
    final: 'Marcado como final',
    signed: 'Assinado',
  },
});
