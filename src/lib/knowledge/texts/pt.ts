import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  knowledge: {
    files: '{{n}} {{n:ficheiro|ficheiros}}',
    assistants: '{{n}} {{n:assistente|assistentes}}',
    projects: '{{n}} {{n:projeto|projetos}}',
    passages: '{{n}} {{n:passagem|passagens}}',
    failed: 'Não foi possível carregar as bases de conhecimento.',
    none: 'Ainda não há bases de conhecimento',
    noneText:
      'Adicione ficheiros a um projeto: os seus agentes leem-nos e respondem a partir deles.',
    noMatch: 'Nenhuma base de conhecimento corresponde',
    showAll: 'Mostrar todas',
    toProjects: 'Ir para os projetos',
    more: 'Mostrar mais',
    search: {
      label: 'Procurar uma base de conhecimento',
      placeholder: 'Nome ou descrição',
    },
    etat: {
      label: 'Estado',
      all: 'Todas',
      ready: 'Prontas',
      indexing: 'Em leitura',
      failed: 'A verificar',
    },
    state: {
      ready: 'Pronta',
      indexing: 'A ler…',
      failed: 'A verificar',
    },
    readBy: {
      label: 'Usada por',
      none: 'Ninguém',
    },
    visibility: {
      label: 'Acesso',
      private: 'Só para si',
      team: 'A sua equipa',
    },
    sort: {
      label: 'Ordenar',
      name: 'Nome',
      updated: 'Alterada',
      ascending: 'por ordem crescente',
      descending: 'por ordem decrescente',
    },
    base: {
      unreadable: 'Não foi possível carregar esta base de conhecimento.',
      project: 'Abrir o projeto',
      added: 'Adicionado',
      size: 'Tamanho',
      content: 'Conteúdo',
      sizeUnknown: 'Tamanho desconhecido',
      noPassagesYet: 'Sem passagens',
    },
    cited: {
      label: 'Passagem citada',
      page: 'página {{page}}',
      changed:
        'Este ficheiro mudou entretanto. A passagem citada já não consta dele tal como estava.',
      gone: 'O ficheiro citado já não faz parte desta base de conhecimento.',
    },
    source: {
      status: {
        queued: 'Em espera',
        reading: 'A ler…',
        indexed: 'Pronto',
        truncated: 'Lido em parte',
        failed: 'Não lido',
        deleting: 'A remover…',
      },
      error: {
        unsupported: 'Não é possível ler ficheiros deste tipo.',
        unreadable: 'Este ficheiro está danificado e não pode ser lido.',
        protected: 'Este ficheiro está protegido por uma palavra-passe.',
        no_text: 'Sem texto para ler, como numa digitalização.',
        too_large: 'Este ficheiro é demasiado grande para ser lido.',
        truncated: 'Este ficheiro é muito longo: só o início foi lido.',
      },
    },
  },
  projectPage: {
    files: {
      empty: 'Adicione ficheiros aqui: os agentes leem-nos e respondem a partir deles.',
      failed: 'Não foi possível carregar os ficheiros.',
      add: 'Adicionar ficheiros',
      drop: 'Largue os ficheiros para os adicionar ao projeto',
      base: 'Abrir a base de conhecimento',
      actions: 'Ações para «{{name}}»',
      replace: 'Substituir por um ficheiro',
      replaces: 'Substitui «{{name}}»',
      waiting: '{{n}} {{n:outro em espera|outros em espera}}',
      stopWaiting: 'Não carregar os ficheiros em espera',
      uploading: 'A carregar «{{name}}»',
      stop: 'Parar o carregamento de «{{name}}»',
      retry: 'Carregar «{{name}}» novamente',
      dismiss: 'Tirar «{{name}}» da lista',
      removeTitle: 'Remover este ficheiro?',
      removeText: 'Os agentes deixam de encontrar respostas nele. As conversas ficam como estão.',
      removeAct: 'Remover',
    },
  },
});
