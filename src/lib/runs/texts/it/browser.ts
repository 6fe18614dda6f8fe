import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'Browser dell’agente',
    giveBack: 'Restituisci all’agente',
    frameAlt: 'Pagina di {{host}}. Fai clic al suo interno per agire.',
    waiting: 'Il browser non ha ancora mostrato una pagina.',
    typePlaceholder: 'Testo da scrivere nella pagina',
    typeHint: 'Prima fai clic in un campo della pagina.',
    send: 'Scrivi',
    keys: 'Tasti',
    notPlayed: 'La pagina non ha ancora reagito.',
    note: 'L’agente aspetta mentre agisci e riprende la pagina come la lasci.',
    closed: 'Questo browser è chiuso: l’agente non ne ha più bisogno.',
    failed: 'La pagina non l’ha ricevuto. Riprova.',
  },
  purchase: {
    title: 'Acquistare da {{merchant}}',
    total: 'Paghi',
    left: 'Restano poi {{amount}} da spendere.',
    approve: 'Acquista per {{total}}',
    verify: 'Puoi guardare la pagina del venditore prima di decidere.',
    paymentOnSite: 'L’agente paga sulla pagina del venditore.',
    pageAlt: 'La pagina di {{host}} come la vede l’agente',
    review: 'Apre la pagina nel browser dell’agente, dove puoi agire tu',
  },
});
