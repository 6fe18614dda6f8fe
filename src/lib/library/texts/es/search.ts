import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/search.ts';

export default translationOf<typeof french>()({
  chat: {
    fromDrive: 'Documento de la biblioteca',
    driveSearch: 'Buscar un título',
    driveEmpty: 'Aún no hay documentos en tu biblioteca.',
    driveNoMatch: 'Ningún título coincide.',
  },
  library: {
    searchTitle: 'Búsqueda',
    searchHint: 'Títulos y contenido',
    searchIn: 'Buscar en',
    searchAll: 'En todas partes',
    searchStart: 'Busca un título o una palabra en tus documentos.',
    searchNone: 'Nada coincide con «{{q}}».',
    searchFailed: 'Aquí la búsqueda no ha funcionado. Inténtalo de nuevo en un momento.',
    searchMore: 'Ver todos los resultados',
    searchFurther: 'Buscar en más sitios',
  },
});
