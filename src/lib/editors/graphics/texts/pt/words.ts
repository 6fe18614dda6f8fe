import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/words.ts';

export default translationOf<typeof french>()({
  canvas: {
    words: {
      ignore: 'Ignorar',
      learn: 'Adicionar ao dicionário',
      allRemarks: 'Todos os comentários',
      noSuggestion: 'Sem sugestões',
      notPasted: 'O navegador não dá acesso à área de transferência. Cole com Ctrl+V.',
    },
  },
});
