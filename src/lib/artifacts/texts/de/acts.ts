import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/acts.ts';

export default translationOf<typeof french>()({
  common: { versions: 'Versionen' },
  artifactPanel: {
    closePanel: 'Seitenbereich schliessen',
    reloadPage: 'Seite neu laden',
    viewCode: 'Code ansehen',
    editText: 'Text bearbeiten',
    commentZone: 'Einen Bereich kommentieren',
    comments: 'Kommentare',
    watch: 'Ansehen',
    listen: 'Anhören',
    share: 'Teilen',
    exportTo: 'Exportieren',
    convertSoon: 'Noch nicht möglich',
    formatPdf: 'PDF',
    formatWord: 'Word',
    formatCsv: 'CSV',
    formatExcel: 'Excel',
  },
});
