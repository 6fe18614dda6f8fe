import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/words.ts';

export default translationOf<typeof french>()({
  canvas: {
    words: {
      ignore: 'Ignorar',
      learn: 'Añadir al diccionario',
      allRemarks: 'Todos los comentarios',
      noSuggestion: 'Sin sugerencias',
      notPasted: 'El navegador no da acceso al portapapeles. Pega con Ctrl+V.',
    },
  },
});
