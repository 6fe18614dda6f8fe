import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/acts.ts';

export default translationOf<typeof french>()({
  common: { versions: 'Versions' },
  artifactPanel: {
    closePanel: 'Close the panel',
    reloadPage: 'Reload the page',
    viewCode: 'View the code',
    editText: 'Edit the text',
    commentZone: 'Comment on an area',
    comments: 'Comments',
    watch: 'Watch',
    listen: 'Listen',
    share: 'Share',
    exportTo: 'Export',
    convertSoon: 'Not possible yet',
    formatPdf: 'PDF',
    formatWord: 'Word',
    formatCsv: 'CSV',
    formatExcel: 'Excel',
  },
});
