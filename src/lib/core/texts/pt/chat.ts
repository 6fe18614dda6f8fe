import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';

export const chat = translationOf<typeof french>()({
  threadAsset: {
    'not-kept-by-the-thread': 'Esta conversa não guardou o ficheiro.',
    'not-addressable-here': 'Este ficheiro está noutro dispositivo e não pode ser aberto aqui.',
    'not-pushed-yet':
      'O agente ainda não entregou este ficheiro. Tente novamente dentro de momentos.',
    'storage-unreachable':
      'O armazenamento de ficheiros não responde. Tente novamente dentro de momentos.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Os agentes desta conversa só trabalham no dispositivo do seu proprietário.',
      'device-gone': 'O dispositivo em que esta conversa trabalhava já não está ligado.',
    },
  },
});
