import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/images.ts';

export default translationOf<typeof french>()({
  imageAi: {
    open: 'Immagini dalle parole',
    shortcut: 'Ctrl+J',
    label: 'Chiedere un’immagine',
    mode: 'Che cosa fare',
    modes: { new: 'Nuova', sketch: 'Dal disegno', edit: 'Modifica' },
    act: { new: 'Crea l’immagine', sketch: 'Crea l’immagine', edit: 'Modifica l’immagine' },
    prompt: {
      label: 'Che cosa deve mostrare l’immagine',
      new: 'Che cosa deve mostrare l’immagine?',
      sketch: 'Che cosa deve diventare questo disegno?',
      edit: 'Che cosa deve cambiare in questa immagine?',
      changes: 'Per esempio: in bianco e nero, più chiara, allo specchio, senza sfondo',
      needed: 'Prima scrivi che cosa vuoi.',
    },
    examples: 'Qui le immagini sono semplici esempi, composti con le cose che le parole nominano.',
    result: { text: 'L’immagine è sulla tavola.', change: 'Modifica ancora' },
    references: { add: 'Aggiungi un’immagine di riferimento', remove: 'Togli l’immagine {{n}}' },
    undo: { act: 'Annulla l’immagine', shortcut: 'Ctrl+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'L’immagine è sulla tavola ed è salvata.',
      session: 'L’immagine è sulla tavola.',
      savedDetail: 'Anche {{keys}} la annulla. La versione {{v}} conserva il disegno di prima.',
      sessionDetail: 'Anche {{keys}} la annulla.',
    },
    failed: {
      noBridge: 'Qui nessun servizio crea immagini.',
      noneChosen: 'Prima seleziona un’immagine del disegno.',
      nothingDrawn: 'Non c’è ancora niente di disegnato.',
      gone: 'L’immagine da modificare non è più nel disegno.',
      examples_know_nothing:
        'Gli esempi non conoscono nulla di ciò che queste parole nominano. Prova con animali, piante, cibi, veicoli o oggetti. Per tutto il resto, avvia il servizio con «--images INDIRIZZO».',
      examples_cannot_change:
        'Senza un server di immagini, un’immagine può diventare grigia, seppia, più chiara, più scura, più morbida, più nitida, più calda, più fredda o negativa, essere riflessa, girata o liberata da uno sfondo uniforme. Per tutto il resto, avvia il servizio con «--images INDIRIZZO».',
      no_plain_ground: 'Questa immagine non ha uno sfondo uniforme da togliere.',
      picture_server_away: 'Il server di immagini non risponde. Riprova tra un momento.',
      picture_server_busy: 'Il server di immagini è molto occupato. Riprova tra un momento.',
      picture_key_refused:
        'Il server di immagini rifiuta la chiave di questo servizio. Chi lo ha avviato può cambiarla.',
      picture_refused: 'Il server di immagini rifiuta questa richiesta: {{says}}',
      too_large: 'Queste immagini sono troppo grandi per il server di immagini.',
      storage_full: 'Non c’è più spazio per un’immagine.',
      refused: 'Una di queste immagini non si può usare.',
      quota: 'Il server di immagini non ha più credito.',
      failure: 'Non è stato possibile creare l’immagine. Riprova tra un momento.',
    },
  },
});
