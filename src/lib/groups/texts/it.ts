import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  groups: {
    title: 'Gruppi',
    subtitle: 'Persone a cui insegna o che invita insieme.',
    name: 'Nome del gruppo',
    create: 'Crea gruppo',
    createHint: 'I membri vedono il nome e quanti sono.',
    empty: 'Ancora nessun gruppo',
    memberOne: '{{n}} persona',
    memberMany: '{{n}} persone',
    youAreAdmin: 'Gestito da Lei',
    edit: 'Gestisci le persone',
    rename: 'Rinomina',
    remove: 'Elimina gruppo',
    removeTitle: 'Eliminare «{{name}}»?',
    removeBody: 'Le persone mantengono l’account e ciò che hanno imparato.',
    inUse: 'Una campagna usa questo gruppo. Prima la termini.',
    leave: 'Esci',
    admin: 'Gestisce il gruppo',
    makeAdmin: 'Fai gestire',
    makeMember: 'Non far più gestire',
    takeOut: 'Togli',
    lastAdmin: 'Un gruppo mantiene almeno una persona che lo gestisce.',
    add: 'Aggiungi una persona',
    searching: 'Ricerca…',
    nobody: 'Nessuno qui si chiama «{{query}}».',
    failed: 'Non ha funzionato. Riprovi.',
    shownOf: '{{shown}} di {{total}}',
    more: 'Mostra altro',
  },
});
