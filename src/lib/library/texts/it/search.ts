import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/search.ts';

export default translationOf<typeof french>()({
  chat: {
    fromDrive: 'Documento dalla biblioteca',
    driveSearch: 'Cerca un titolo',
    driveEmpty: 'Nella tua biblioteca non ci sono ancora documenti.',
    driveNoMatch: 'Nessun titolo corrisponde.',
  },
  library: {
    searchTitle: 'Ricerca',
    searchHint: 'Titoli e contenuti',
    searchIn: 'Cerca in',
    searchAll: 'Ovunque',
    searchStart: 'Cerca un titolo o una parola nei tuoi documenti.',
    searchNone: 'Nessun risultato per «{{q}}».',
    searchFailed: 'Qui la ricerca non è riuscita. Riprova tra un momento.',
    searchMore: 'Vedi tutti i risultati',
    searchFurther: 'Cerca anche altrove',
  },
});
