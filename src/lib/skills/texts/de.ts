import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  skills: {
    search: 'Fähigkeiten durchsuchen',
    domains: 'Bereich',
    domain: {
      all: 'Alle',
      engineering: 'Technik',
      analysis: 'Analyse',
      production: 'Gestaltung',
      interaction: 'Austausch',
      ingestion: 'Dateien',
    },
    enabledOnly: 'Nur eingeschaltete',
    version: 'Version {{version}}',
    details: 'Einsatz und Werkzeuge',
    use: 'Wann sie hilft',
    tools: 'Benötigte Werkzeuge',
    moreTools: '+{{n}}',
    notSaved: 'Die Änderung konnte nicht gespeichert werden. Versuchen Sie es noch einmal.',
    notServed: 'Fähigkeiten sind hier nicht verfügbar.',
    none: 'Die Agenten haben noch keine Fähigkeiten.',
    noMatch: 'Keine Fähigkeit passt zu diesen Filtern.',
    unread: 'Die Fähigkeiten konnten nicht geladen werden.',
  },
});
