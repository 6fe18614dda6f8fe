import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/editor.ts';

export default translationOf<typeof french>()({
  dvgEditor: {
    unreadableTitle: 'Este desenho não pode ser lido',
    notJson: 'O ficheiro está danificado. Pode repor uma versão anterior.',
    notAScene:
      'O ficheiro contém algo que não é um desenho ({{where}}). Pode repor uma versão anterior.',
    readFailed: 'O serviço não respondeu. Nada se perdeu.',
    readAgain: 'Ler novamente',
    openVersions: 'Versões',
    notShownTitle: 'Este desenho não pode ser mostrado',
    notShownText: 'O conteúdo está intacto. Leia-o novamente ou abra uma versão anterior.',
    comments: {
      goto: 'Mostrar a forma',
      orphan: 'Forma eliminada',
      hint: 'Escolha uma forma e escreva em baixo.',
    },
    conflict: {
      text: 'Este desenho também foi alterado noutro lugar.',
      keepMine: 'Manter os dois',
      openNewer: 'Abrir o mais recente',
    },
  },
  textEditor: {
    upToDate: 'Está tudo guardado',
  },
  artifacts: {
    attachToMessage: 'Anexar à mensagem',
    exportEllipsis: 'A exportar…',
  },
});
