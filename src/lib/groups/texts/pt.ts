import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  groups: {
    title: 'Grupos',
    subtitle: 'Pessoas a quem ensina ou que convida em conjunto.',
    name: 'Nome do grupo',
    create: 'Criar grupo',
    createHint: 'Os membros veem o nome e quantos são.',
    empty: 'Ainda não há grupos',
    memberOne: '{{n}} pessoa',
    memberMany: '{{n}} pessoas',
    youAreAdmin: 'É gerido por si',
    edit: 'Gerir pessoas',
    rename: 'Mudar o nome',
    remove: 'Eliminar grupo',
    removeTitle: 'Eliminar «{{name}}»?',
    removeBody: 'As pessoas mantêm a conta e o que aprenderam.',
    inUse: 'Uma campanha usa este grupo. Termine-a primeiro.',
    leave: 'Sair',
    admin: 'Gere o grupo',
    makeAdmin: 'Deixar gerir',
    makeMember: 'Deixar de gerir',
    takeOut: 'Retirar',
    lastAdmin: 'Um grupo mantém pelo menos uma pessoa que o gere.',
    add: 'Adicionar uma pessoa',
    searching: 'A procurar…',
    nobody: 'Ninguém aqui se chama «{{query}}».',
    failed: 'Não funcionou. Tente de novo.',
    shownOf: '{{shown}} de {{total}}',
    more: 'Mostrar mais',
  },
});
