import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/acts.ts';

export default translationOf<typeof french>()({
  common: { versions: 'Versiones' },
  artifactPanel: {
    closePanel: 'Cerrar el panel',
    reloadPage: 'Recargar la página',
    viewCode: 'Ver el código',
    editText: 'Editar el texto',
    commentZone: 'Comentar una zona',
    comments: 'Comentarios',
    watch: 'Ver',
    listen: 'Escuchar',
    share: 'Compartir',
    exportTo: 'Exportar',
    convertSoon: 'Aún no es posible',
    formatPdf: 'PDF',
    formatWord: 'Word',
    formatCsv: 'CSV',
    formatExcel: 'Excel',
  },
});
