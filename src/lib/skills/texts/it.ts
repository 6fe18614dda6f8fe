import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  skills: {
    search: 'Cerca tra le competenze',
    domains: 'Ambito',
    domain: {
      all: 'Tutte',
      engineering: 'Tecnica',
      analysis: 'Analisi',
      production: 'Creazione',
      interaction: 'Scambi',
      ingestion: 'File',
    },
    enabledOnly: 'Solo attive',
    version: 'Versione {{version}}',
    details: 'Uso e strumenti',
    use: 'Quando usarla',
    tools: 'Strumenti usati',
    moreTools: '+{{n}}',
    notSaved: 'Non è stato possibile salvare la modifica. Riprova.',
    notServed: 'Le competenze non sono disponibili qui.',
    none: 'Gli agenti non hanno ancora competenze.',
    noMatch: 'Nessuna competenza corrisponde a questi filtri.',
    unread: 'Non è stato possibile caricare le competenze.',
  },
});
