import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  deckPlayer: {
    title: 'Apresentação',
    failed: 'Não é possível reproduzir esta apresentação.',
    presenterPrevSlide: 'Diapositivo anterior',
    presenterNextSlide: 'Diapositivo seguinte',
    showQuizResults: 'Ver os resultados',
    showClose: 'Fechar',
    cardOpensNewTab: '{{label}} (novo separador)',
    inspect: 'Variáveis e registo',
    slideOf: 'Diapositivo {{slide}} de {{count}}',
    notes: 'Notas do orador',
    noNotes: 'Este diapositivo não tem notas.',
    mediaUnreadable: 'Este conteúdo não pode ser reproduzido aqui.',
  },
});
