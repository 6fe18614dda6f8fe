import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/search.ts';

export default translationOf<typeof french>()({
  chat: {
    fromDrive: 'Document from the library',
    driveSearch: 'Search titles',
    driveEmpty: 'There are no documents in your library yet.',
    driveNoMatch: 'No title matches.',
  },
  library: {
    searchTitle: 'Search',
    searchHint: 'Titles and contents',
    searchIn: 'Search in',
    searchAll: 'Everywhere',
    searchStart: 'Look for a title, or for a word in your documents.',
    searchNone: 'Nothing matches “{{q}}”.',
    searchFailed: 'The search didn’t work here. Try again in a moment.',
    searchMore: 'See all results',
    searchFurther: 'Search more places',
  },
});
