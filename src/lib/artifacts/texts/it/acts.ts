import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/acts.ts';

export default translationOf<typeof french>()({
  common: { versions: 'Versioni' },
  artifactPanel: {
    closePanel: 'Chiudi il pannello',
    reloadPage: 'Ricarica la pagina',
    viewCode: 'Vedi il codice',
    editText: 'Modifica il testo',
    commentZone: 'Commenta un’area',
    comments: 'Commenti',
    watch: 'Guarda',
    listen: 'Ascolta',
    share: 'Condividi',
    exportTo: 'Esporta',
    convertSoon: 'Non ancora possibile',
    formatPdf: 'PDF',
    formatWord: 'Word',
    formatCsv: 'CSV',
    formatExcel: 'Excel',
  },
});
