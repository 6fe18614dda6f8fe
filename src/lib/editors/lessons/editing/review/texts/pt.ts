import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Adicionado',
    deleted: 'Eliminado',
    replaced: 'Substituído',
    parted: 'Separado',
    notRecorded: 'O que é alterado aqui dentro não fica registado.',
    goto: 'Ir para esta alteração',
  },
});
