import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  vault: {
    intro:
      'Token, chiavi e password con cui lavorano i tuoi agenti. Nessuno può rileggerne il valore, nemmeno tu.',
    add: 'Aggiungi credenziali',
    listLabel: 'Le tue credenziali',
    more: 'Mostra altre',
    noMatch: 'Niente corrisponde a «{{query}}».',
    search: { label: 'Cerca tra le tue credenziali', placeholder: 'Nome o server' },
    empty: {
      title: 'Non hai ancora credenziali',
      text: 'Salva per esempio il token di un server: i tuoi agenti lo usano per accedere e non lo mostrano mai.',
    },
    col: {
      sort: 'Ordina per',
      ascending: 'ordine crescente',
      descending: 'ordine decrescente',
      name: 'Nome',
      created: 'Create',
      replaced: 'Sostituite',
      used: 'Usate',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Servono per accedere a {{host}}',
      never: 'Mai',
      actions: 'Azioni per {{name}}',
      replace: 'Sostituisci il valore',
      revoke: 'Revoca',
    },
    write: {
      newTitle: 'Aggiungi credenziali',
      replaceTitle: 'Sostituisci il valore di {{name}}',
      close: 'Chiudi',
      cancel: 'Annulla',
      name: 'Nome',
      nameHint: 'Maiuscole, cifre e «_», per esempio API_TOKEN. Non potrai più cambiarlo.',
      value: 'Valore',
      newValue: 'Nuovo valore',
      valueHint: 'Una volta salvato non si può più leggere, solo sostituire.',
      git: 'Per un server Git',
      gitHint: 'I tuoi agenti le usano quando scaricano o inviano codice.',
      host: 'Server',
      hostHint: 'Per esempio git.example.org. Non potrai più cambiarlo.',
      username: 'Nome utente',
      usernameHint: 'Facoltativo: alla maggior parte dei server basta il token.',
      add: 'Salva',
      replace: 'Sostituisci',
    },
    revoke: {
      title: 'Revocare {{name}}?',
      text: 'Il valore viene cancellato per sempre. Gli agenti che ne hanno bisogno te lo chiederanno.',
      close: 'Chiudi',
      cancel: 'Mantieni',
      confirm: 'Revoca',
    },
    refusal: {
      nameInvalid:
        'Usa lettere maiuscole, cifre e «_», senza cifre all’inizio, per esempio API_TOKEN.',
      nameReserved: 'Questo nome è già usato dall’ambiente degli agenti. Scegline un altro.',
      valueInvalid: 'Manca il valore.',
      valueTooLarge: 'Il valore supera i 32 KiB.',
      exists: 'Hai già delle credenziali con questo nome. Scegline un altro.',
      changedMeanwhile:
        'Queste credenziali sono appena state modificate altrove. Scrivi di nuovo il valore per sostituirle.',
      notFound: 'Queste credenziali non esistono più.',
      tooMany: 'Hai raggiunto il numero massimo di credenziali. Eliminane prima alcune.',
      vaultUnavailable: 'In questo momento non si possono salvare credenziali. Riprova tra poco.',
      gitHostInvalid: 'Questo nome di server Git non è valido.',
      gitHostImmutable: 'Il server Git delle credenziali salvate non può cambiare.',
      gitHostTaken: 'Altre credenziali servono già per questo server Git.',
      siteUnavailable:
        'Qui non si possono ancora salvare le credenziali dei siti. Rifiuta, e l’agente proseguirà senza.',
      answerNotSent:
        'Le credenziali sono salvate, ma l’agente non è stato avvisato. Salva il valore ancora una volta.',
      failed: 'Non ha funzionato. Riprova.',
    },
  },
});
