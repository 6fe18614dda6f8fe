import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/details.ts';

export default translationOf<typeof french>()({
  library: {
    details: 'Detalhes',
    close: 'Fechar os detalhes',
    actsOn: 'Ações para «{{name}}»',
    root: 'Os meus ficheiros',
    agent: 'Agente',
    publicLink: 'qualquer pessoa com a ligação',
    versionN: 'Versão {{n}}',
    activityShared: 'Partilhado com {{who}}: {{right}}',
    activityShareChanged: 'Partilha com {{who}} alterada: {{right}}',
    activityRevoked: 'Já não é partilhado com {{who}}',
    activityRenamed: '«{{from}}» chama-se agora «{{to}}»',
    activityMoved: 'Movido de «{{from}}» para «{{to}}»',
    people: 'Quem tem acesso',
    owner: 'Proprietário',
    usedIn: 'Conversas',
    madeThere: 'Criado aqui',
    broughtThere: 'Trazido para aqui',
    activity: 'Histórico',
    about: 'Informações',
    place: 'Localização',
    size: 'Tamanho',
    modified: 'Alterado',
    created: 'Criado',
    detailsFailed:
      'Não foi possível carregar os detalhes. O ficheiro pode ter sido eliminado ou já não ser partilhado consigo.',
  },
});
