import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  projectsColumn: {
    label: 'Os seus projetos',
    search: 'Procurar um projeto',
    found: '{{n}} {{n:projeto encontrado|projetos encontrados}}',
    noMatch: 'Nenhum projeto tem esse nome.',
    none: 'Ainda não há projetos.',
    failed: 'Não foi possível carregar os projetos.',
    createTitle: 'Novo projeto',
    createLead:
      'Um projeto reúne conversas e ficheiros, com instruções que os seus agentes seguem sempre.',
    name: 'Nome',
    instructions: 'Instruções para os agentes',
    instructionsHint: 'Facultativo. Pode alterá-las em qualquer altura.',
    create: 'Criar projeto',
    createFailed: 'Não foi possível criar o projeto. Tente novamente dentro de momentos.',
    choose: 'Abra um projeto',
    chooseText: 'As suas conversas, ficheiros e instruções aparecem aqui.',
    archivedTitle: 'Projetos arquivados',
    archivedText: 'Mantêm as suas conversas e ficheiros, e podem voltar em qualquer altura.',
    archivedNone: 'Nenhum projeto arquivado',
    archivedOn: 'Arquivado em {{date}}',
    restore: 'Restaurar',
  },
  projectPage: {
    unreadable: 'Não foi possível carregar este projeto.',
    deleted: 'Este projeto foi eliminado.',
    archived: 'Este projeto está arquivado.',
    next: 'Próximas datas',
    aside: 'Instruções e ficheiros',
    instructions: 'Instruções',
    instructionsEdit: 'Editar as instruções',
    instructionsEmpty: 'O que os agentes devem respeitar sempre aqui.',
    instructionsWrite: 'Escrever instruções',
    changedElsewhere:
      'Entretanto, as instruções foram alteradas noutro lado. Se guardar, o seu texto substitui-as.',
    instructionsNow: 'Instruções atuais',
    instructionsNone: 'Já não há nenhumas.',
    filter: 'Estado',
    search: 'Procurar neste projeto',
    pinned: 'Afixada',
    threadsFailed: 'Não foi possível carregar as conversas.',
    threadsNone: 'Ainda não há conversas aqui.',
    threadsNoMatch: 'Nenhuma conversa corresponde.',
    byAssistant: 'Resposta de um agente',
    byPerson: 'De {{name}}',
    nobody: 'Ainda nada foi dito',
  },
  contextMenu: {
    editDescription: 'Editar a descrição',
    confirmArchive: 'Arquivar «{{name}}»?',
    confirmArchiveText:
      'Sai das suas listas, com as suas instruções e ficheiros. Encontra-o entre os projetos arquivados.',
    confirmDelete: 'Eliminar «{{name}}»?',
    confirmDeleteText:
      'As suas instruções, ficheiros e datas desaparecem para sempre. As suas conversas e documentos ficam, fora de qualquer projeto.',
  },
});
