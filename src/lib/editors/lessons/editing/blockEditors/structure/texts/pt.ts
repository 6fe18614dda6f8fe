import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  structureEditor: {
    table: 'Tabela',
    phHeader: 'Título da coluna',
    headerOf: 'Título da coluna {{column}}',
    cellOf: 'Linha {{row}}, coluna {{column}}',
    deleteColumn: 'Eliminar a coluna {{number}}',
    deleteRow: 'Eliminar a linha {{number}}',
    addRowShort: 'Adicionar uma linha',
    addColumnShort: 'Adicionar uma coluna',

    phListItem: 'Item da lista',
    phIconNameOptional: 'Nome de um ícone (opcional)',
    listPreChecked: 'Marcado desde o início',
    deleteItem: 'Eliminar o item',
    addItem: 'Adicionar um item',

    progressState: 'Progresso',
    progressDone: 'Concluída',
    progressCurrent: 'Em curso',
    progressUpcoming: 'Por vir',
    phSegmentLabel: 'Nome da etapa',
    deleteSegment: 'Eliminar a etapa',
    addSegment: 'Adicionar uma etapa',

    xapiEventBadge: 'Acompanhamento',
    xapiEventHidden: 'evento de acompanhamento – os alunos não o veem',

    phButtonLabel: 'Texto do botão',
    deleteButton: 'Eliminar o botão',
    phRevealedContentOptional: 'O que o botão mostra (opcional)',
    phUrl: 'Endereço web',
    addButton: 'Adicionar um botão',

    phTitleOptional: 'Título (opcional)',
    phNote: 'Texto da nota…',
    phStatement: 'A tua afirmação em destaque…',

    phTitleEgReferences: 'Título, por exemplo «Referências»',
    phSourceTitle: 'Título da fonte',
    phAuthors: 'Autores',
    phYear: 'Ano',
    phPublisher: 'Editora',
    deleteSource: 'Eliminar a fonte',
    addSource: 'Adicionar uma fonte',

    trend: 'Tendência',
    trendUp: 'Em alta',
    trendDown: 'Em baixa',
    trendFlat: 'Estável',
    figure: 'Número',
    phLabel: 'O que diz o número',
    phContextOptional: 'Contexto (opcional)',
    phEyebrowOptional: 'Antetítulo (opcional)',
    phSummaryOptional: 'Conclusão (opcional)',
    deleteFigure: 'Eliminar o número',
    addFigure: 'Adicionar um número',

    leftColumn: 'Coluna da esquerda',
    phLeftContent: 'Texto à esquerda',
    rightColumn: 'Coluna da direita',
    phRightContent: 'Texto à direita',
  },
});
