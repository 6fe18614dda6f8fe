import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    workbookSheets: 'Folhas',
    workbookSheetEmpty: 'Esta folha está vazia',
    workbookSheetWriting: 'Em curso',
    workbookSheetWritingText: 'Um agente preenche esta folha',
    workbookSheetPlanned: 'Prevista',
    workbookSheetPlannedText: 'Esta folha vem a seguir',
    workbookOpening: 'A abrir {{label}}…',
    workbookUnreadable: '{{label}} não pode ser lido aqui.',
    workbookSheetTabWriting: 'Um agente está a escrever esta folha',
    workbookSheetTabPlanned: 'Um agente vai escrever esta folha',
    workbookSheetTabFresh: 'Nova',
  },
  sheets: {
    new: 'Livro de cálculo',
    untitled: 'Livro de cálculo sem título',
    bar: 'Conteúdo da célula',
    reference: 'Célula',
    content: 'Valor ou fórmula',
    tooMany: 'Demasiadas células de uma vez. Escolha menos.',
    howToLeave: 'Escape e depois Tab sai das células.',
    calculating: 'A calcular…',
    notCalculated: 'Não calculado',
    filled: 'Uma única fórmula preenche {{range}}. As suas células não se alteram uma a uma.',
    slip: 'Esta fórmula não pode ser lida a partir de «{{from}}».',
    unwritten:
      '{{cells}} não {{count:pode ser guardada|podem ser guardadas}} no ficheiro e {{count:fica|ficam}} neste dispositivo. Tudo o resto está guardado.',
    charts: '{{count}} {{count:gráfico|gráficos}}',
    pictures: '{{count}} {{count:imagem|imagens}}',
    conditions: '{{count}} {{count:formatação condicional|formatações condicionais}}',
    inFile: '{{things}} {{count:está|estão}} no ficheiro',
    unreadable: 'Este livro de cálculo não pode ser lido aqui. O ficheiro pode ser transferido.',
    printedInPart: 'Impresso até à linha {{row}}. A folha continua.',
    conflict: '{{cell}} foi alterada duas vezes: «{{mine}}» aqui, «{{theirs}}» noutro lado.',
    sheetGone: 'A folha de {{cell}} já não é a mesma. Tinha escrito aí «{{mine}}».',
    takeMine: 'Usar o meu',
    leaveTheirs: 'Deixar o outro',
    nothing: 'vazio',
  },
});
