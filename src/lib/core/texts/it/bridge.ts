import type { bridge as french } from '../fr/bridge.ts';
import { translationOf } from '../dictionary.ts';

export const bridge = translationOf<typeof french>()({
  blobDigestHeld: 'Questo file è trattenuto per una verifica. Riprova più tardi.',
  blobDigestMismatch: 'Il file si è danneggiato durante l’invio. Invialo di nuovo.',
  blobVerifyUnfinished: 'La verifica del file non è ancora terminata. Riprova tra un momento.',
  malformedDataUrl: 'Il contenuto ricevuto non è leggibile.',
  manifestUnreadable: 'La descrizione di questo pacchetto non è leggibile.',
  manifestNamesNoEntry: 'Questo pacchetto non indica da dove iniziare.',
  noAppOpened: 'Nessuna app ha aperto questo indirizzo.',
  popupBlocked: 'Il browser ha bloccato la nuova finestra. Consentila e riprova.',
  locatorNoRelPath: 'Questo indirizzo non indica alcun file: {{path}}',
});
