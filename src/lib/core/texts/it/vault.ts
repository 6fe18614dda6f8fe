import type { vault as french } from '../fr/vault.ts';
import { translationOf } from '../dictionary.ts';

export const vault = translationOf<typeof french>()({
  refusal: {
    nameInvalid:
      'Usa lettere maiuscole, cifre e «_», senza cifre all’inizio, per esempio API_TOKEN.',
    nameReserved: 'Questo nome è già usato dall’ambiente degli agenti. Scegline un altro.',
    valueInvalid: 'Manca il valore.',
    valueTooLarge: 'Il valore supera i 32 KiB.',
    exists: 'Hai già un segreto con questo nome. Scegline un altro.',
    changedMeanwhile:
      'Questo segreto è appena stato modificato altrove. Scrivi di nuovo il valore per sostituirlo.',
    notFound: 'Questo segreto non esiste più.',
    tooMany: 'Hai raggiunto il numero massimo di segreti. Eliminane prima uno.',
    vaultUnavailable: 'In questo momento non si possono salvare segreti. Riprova tra poco.',
    gitHostInvalid: 'Questo nome di server Git non è valido.',
    gitHostImmutable: 'Il server Git di un segreto non può cambiare.',
    gitHostTaken: 'Un altro segreto serve già per questo server Git.',
    siteUnavailable:
      'Qui non si possono ancora salvare i segreti dei siti. Rifiuta, e l’agente proseguirà senza.',
    answerNotSent:
      'Il segreto è salvato, ma l’agente non è stato avvisato. Salva il valore ancora una volta.',
    failed: 'Non è andata a buon fine. Riprova.',
  },
});
