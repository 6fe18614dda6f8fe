import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';

export const chat = translationOf<typeof french>()({
  threadAsset: {
    'not-kept-by-the-thread': 'Questa conversazione non ha conservato il file.',
    'not-addressable-here': 'Il file si trova su un altro dispositivo e qui non può essere aperto.',
    'not-pushed-yet': 'L’agente non ha ancora consegnato il file. Riprova tra un momento.',
    'storage-unreachable': 'L’archivio dei file non risponde. Riprova tra un momento.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device':
        'Gli agenti di questa conversazione lavorano solo sul dispositivo del suo proprietario.',
      'device-gone': 'Il dispositivo su cui lavorava questa conversazione non è più collegato.',
    },
  },
});
