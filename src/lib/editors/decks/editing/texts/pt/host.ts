import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/host.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    conflict: {
      text: 'Esta apresentação foi alterada noutro lugar. O que fez aqui ainda não está guardado.',
      keepMine: 'Manter a minha',
      openNewer: 'Abrir a outra versão',
      ask: 'Abrir a outra versão?',
      lost: 'O que fez aqui desde a última vez que foi guardada vai perder-se.',
    },
    replaceAsk: 'Substituir esta apresentação?',
    replaceText: 'Fica entre as versões, de onde a pode recuperar.',
    replaceOk: 'Substituir',
    replaceUnsaved:
      'As suas últimas alterações ainda não estão guardadas. Tente de novo daqui a pouco.',
    openAgain: 'Reabrir a apresentação',
    exportMissing:
      '{{n}} {{n:ficheiro não foi obtido e falta|ficheiros não foram obtidos e faltam}} na exportação.',
    exportSave: 'Guardar mesmo assim',
    slideText: 'Texto do diapositivo',
    textAtCaret: 'Texto em edição',
    slideCanvas: 'Diapositivo {{n}} de {{count}}',
    stripFold: 'Ocultar os diapositivos',
    stripActs: 'Ações para o diapositivo {{n}}',
    stripAdd: 'Adicionar a seguir',
    stripUp: 'Mover para cima',
    stripDown: 'Mover para baixo',
    stripSkip: 'Ignorar ao apresentar',
    stripSkipped: 'Ignorado',
    stripMoved: 'Diapositivo movido: {{n}} de {{count}}',
  },
});
