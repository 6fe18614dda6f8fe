import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Texto do documento',
    howToLeave: 'Escape e depois Tab saem da página.',
    waiting: 'O que escrever aparecerá assim que o editor estiver pronto.',
    noPicture: 'Isto não é uma imagem que se possa mostrar aqui.',
    refused: {
      readOnly: 'Esta parte do documento não pode ser alterada.',
      lineBreak: 'Um campo de formulário não aceita quebras de linha.',
      sectionEnd:
        'Na seleção termina uma secção, e o seu fim tem de ficar. Selecione apenas o que está antes ou depois.',
      trackedTable:
        'As alterações em tabelas não podem ser registadas. Desative «Registar alterações» para escrever aqui.',
    },
    note: 'Nota {{number}}',
    plainNote: 'Nota',
    deleteNote: 'Eliminar a nota',
    noteDone: 'Concluído',
    unreadableBlockInFile: '[Não foi possível guardar esta parte]',
    touch: {
      label: 'Texto selecionado',
      cut: 'Cortar',
      copy: 'Copiar',
      paste: 'Colar',
      refused: 'O seu navegador não o permite aqui. Use o teclado.',
    },
    previousPage: 'Página anterior',
    nextPage: 'Página seguinte',
    pageOf: 'Página {{page}} de {{count}}',
    zone: {
      header: 'Cabeçalho',
      footer: 'Rodapé',
      firstHeader: 'Cabeçalho da primeira página',
      firstFooter: 'Rodapé da primeira página',
      evenHeader: 'Cabeçalho das páginas pares',
      evenFooter: 'Rodapé das páginas pares',
      howToLeave: 'Escape volta ao texto.',
    },
    find: {
      label: 'Procurar',
      both: 'Procurar e substituir',
      previous: 'Resultado anterior',
      next: 'Resultado seguinte',
      close: 'Fechar a procura',
      none: 'Sem resultados',
      count: '{{at}} de {{count}}',
      matchCase: 'Distinguir maiúsculas de minúsculas',
      wholeWord: 'Palavra inteira',
      replacement: 'Substituir por',
      replace: 'Substituir',
      replaceAll: 'Substituir tudo',
      replaced: '{{n}} {{n:substituição|substituições}}.',
      left: '{{n}} {{n:resultado não pôde ser substituído|resultados não puderam ser substituídos}}.',
    },
    ruler: {
      label: 'Régua',
      marginLeft: 'Margem esquerda',
      marginRight: 'Margem direita',
      firstLine: 'Avanço da primeira linha',
      indentLeft: 'Avanço à esquerda',
      indentRight: 'Avanço à direita',
      cm: 'cm',
    },
  },
});
