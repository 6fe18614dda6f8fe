import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/acts.ts';

export default translationOf<typeof french>()({
  common: { versions: 'Versões' },
  artifactPanel: {
    closePanel: 'Fechar o painel',
    reloadPage: 'Recarregar a página',
    viewCode: 'Ver o código',
    editText: 'Editar o texto',
    commentZone: 'Comentar uma zona',
    comments: 'Comentários',
    watch: 'Ver',
    listen: 'Ouvir',
    share: 'Partilhar',
    exportTo: 'Exportar',
    convertSoon: 'Ainda não é possível',
    formatPdf: 'PDF',
    formatWord: 'Word',
    formatCsv: 'CSV',
    formatExcel: 'Excel',
  },
});
