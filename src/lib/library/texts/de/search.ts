import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/search.ts';

export default translationOf<typeof french>()({
  chat: {
    fromDrive: 'Dokument aus der Bibliothek',
    driveSearch: 'Titel suchen',
    driveEmpty: 'In Ihrer Bibliothek liegen noch keine Dokumente.',
    driveNoMatch: 'Kein Titel passt dazu.',
  },
  library: {
    searchTitle: 'Suche',
    searchHint: 'Titel und Inhalte',
    searchIn: 'Suchen in',
    searchAll: 'Überall',
    searchStart: 'Suchen Sie nach einem Titel oder einem Wort in Ihren Dokumenten.',
    searchNone: 'Nichts passt zu «{{q}}».',
    searchFailed: 'Hier hat die Suche nicht geklappt. Versuchen Sie es gleich noch einmal.',
    searchMore: 'Alle Treffer ansehen',
    searchFurther: 'Weitere Orte durchsuchen',
  },
});
