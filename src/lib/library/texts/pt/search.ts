import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/search.ts';

export default translationOf<typeof french>()({
  chat: {
    fromDrive: 'Documento da biblioteca',
    driveSearch: 'Procurar um título',
    driveEmpty: 'Ainda não há documentos na sua biblioteca.',
    driveNoMatch: 'Nenhum título corresponde.',
  },
  library: {
    searchTitle: 'Pesquisa',
    searchHint: 'Títulos e conteúdo',
    searchIn: 'Pesquisar em',
    searchAll: 'Em todo o lado',
    searchStart: 'Procure um título ou uma palavra nos seus documentos.',
    searchNone: 'Nada corresponde a «{{q}}».',
    searchFailed: 'Aqui a pesquisa não funcionou. Tente novamente dentro de momentos.',
    searchMore: 'Ver todos os resultados',
    searchFurther: 'Procurar em mais locais',
  },
});
