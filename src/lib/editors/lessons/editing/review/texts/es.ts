import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Añadido',
    deleted: 'Eliminado',
    replaced: 'Sustituido',
    parted: 'Separado',
    notRecorded: 'Lo que se cambia aquí dentro no se registra.',
    goto: 'Ir a este cambio',
  },
});
