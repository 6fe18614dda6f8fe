import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/writing.ts';

export default translationOf<typeof french>()({
  canvas: {
    writing: {
      toggle: 'Escrever no desenho',
      table: 'Inserir uma tabela',
      addRow: 'Adicionar uma linha',
      addColumn: 'Adicionar uma coluna',
      size: 'Tamanho da célula',
      wider: 'Alargar a coluna',
      narrower: 'Estreitar a coluna',
      higher: 'Aumentar a altura da linha',
      lower: 'Reduzir a altura da linha',
      words: 'palavras',
      cell: 'Célula, linha {{row}}, coluna {{column}}',
      emptyCell: 'Esta célula está vazia.',
      noCellBeside: 'Não há aí uma célula do mesmo tamanho.',
      notJoined: 'Esta célula não está unida.',
      failed: 'Não foi possível começar a escrever no desenho. O desenho é apresentado como antes.',
    },
    selectedOne: '{{n}} forma selecionada',
    selectedMany: '{{n}} formas selecionadas',
  },
  common: { state: 'Estado' },
  statusBar: {
    resetZoom: 'Voltar ao tamanho real',
    snapToGrid: 'Alinhar à grelha',
    gridStep: 'Grelha: {{step}}',
    off: 'desativada',
  },
});
