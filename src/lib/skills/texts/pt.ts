import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  skills: {
    search: 'Pesquisar competências',
    domains: 'Domínio',
    domain: {
      all: 'Todas',
      engineering: 'Técnica',
      analysis: 'Análise',
      production: 'Criação',
      interaction: 'Comunicação',
      ingestion: 'Ficheiros',
    },
    enabledOnly: 'Só as ligadas',
    version: 'Versão {{version}}',
    details: 'Uso e ferramentas',
    use: 'Quando usar',
    tools: 'Ferramentas usadas',
    moreTools: '+{{n}}',
    notSaved: 'Não foi possível guardar a alteração. Tente novamente.',
    notServed: 'As competências não estão disponíveis aqui.',
    none: 'Os agentes ainda não têm competências.',
    noMatch: 'Nenhuma competência corresponde a estes filtros.',
    unread: 'Não foi possível carregar as competências.',
  },
});
