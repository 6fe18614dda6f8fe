/*
 * Supplies the Italian wording for a person’s own tool servers, from the first offer through
 * connecting and changing the key to disconnecting. One object holds it all under connectors, in
 * the nesting that the French texts have, and it goes through translationOf before it is exported.
 * The French texts are declared “as const”, so their type holds the literal French strings; it
 * serves here for its keys, since the Italian values differ from it.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * States and buttons agree with the masculine “strumento”: “Collegato”, “Mantienilo”,
 * “ricollegarlo”. Under refusal, key and keyRefused are different cases: the first is about
 * characters that no key can hold, the second about a server that answered and denied access, so
 * their advice must not be swapped. In the same way unreachable means that nobody answers, while
 * noTools means that a server does answer, but without tools.
 */
export default translationOf<typeof french>()({
  connectors: {
    search: 'Cerca tra i collegamenti',
    noMatch: 'Niente corrisponde a «{{query}}».',
    server: {
      offer: 'Uno strumento tuo',
      about: 'Un server che parla MCP, tramite il suo indirizzo',
      connect: 'Collega uno strumento',
      tools: '{{n}} {{n:strumento|strumenti}}',
      state: {
        connected: 'Collegato',
        unreachable: 'Non risponde',
        keyRefused: 'Chiave rifiutata',
        insecure: 'Non più nella tua rete',
        noTools: 'Non ha più strumenti',
      },
      otherKey: 'Cambia la chiave',
      disconnect: 'Scollega',
      write: {
        newTitle: 'Collega uno strumento',
        keyTitle: 'Cambia la chiave di {{name}}',
        text: 'I tuoi agenti lo usano quando ne hanno bisogno, e ti chiedono prima di ogni chiamata.',
        close: 'Chiudi',
        cancel: 'Annulla',
        address: 'Indirizzo',
        addressHint: 'Come lo indica il server, spesso con «/mcp» alla fine.',
        key: 'Chiave',
        keyHint: 'Solo se il server ne chiede una. Nessuno potrà rileggerla.',
        submit: 'Collega',
      },
      leave: {
        title: 'Scollegare {{name}}?',
        text: 'I tuoi agenti non lo usano più, e la chiave viene cancellata. Potrai ricollegarlo.',
        close: 'Chiudi',
        keep: 'Mantienilo',
        confirm: 'Scollega',
      },
      refusal: {
        address:
          'Non è l’indirizzo di un server. Comincia con https://, e una password non deve starci.',
        insecure:
          'Senza https altri potrebbero leggere lungo il percorso. Solo un server della tua rete può farne a meno.',
        key: 'Questa chiave contiene caratteri che nessuna chiave ha.',
        keyRefused: 'Il server rifiuta l’accesso. Controlla la chiave.',
        unreachable:
          'Nessuno risponde a questo indirizzo. Controllalo, e che il server sia in funzione.',
        noTools: 'Un server risponde, ma non con strumenti. Forse l’indirizzo è incompleto.',
        tooMany: 'Hai collegato tutti gli strumenti possibili. Prima scollegane qualcuno.',
        failed: 'Non ha funzionato. Riprova.',
      },
    },
  },
});
