import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/accounts.ts';

export default translationOf<typeof french>()({
  settings: { addGmail: 'Aggiungi Gmail', addOutlook: 'Aggiungi Outlook' },
  email: {
    description:
      'Collega le caselle di posta che hai già. Le tue e-mail restano lì; Dovrane annota solo da chi vengono e di che cosa parlano.',
    noAccounts: 'Nessuna casella di posta',
    deviceOnly: 'collegata solo su questo dispositivo',
    agentAllowed: 'aperta ai tuoi agenti',
    editAccount: 'Modifica {{address}}',
    removeAccount: 'Rimuovi {{address}}',
    removeTitle: 'Rimuovere {{address}}?',
    removeBody:
      'La casella stessa e le tue bozze restano. Dovrane dimentica la password e i contatti che solo questa casella conosce.',
    newTitle: 'Collega una casella di posta',
    address: 'Indirizzo e-mail',
    name: 'Il tuo nome',
    nameHint: 'Come lo leggono le persone a cui scrivi.',
    password: 'Password',
    passwordKept: 'Lascia vuoto questo campo per mantenere quella che hai dato.',
    appPassword: 'Password per le app',
    appPasswordHint:
      'La tua password abituale qui non funziona. Google ne crea una per Dovrane, una volta attivata la verifica in due passaggi.',
    appPasswordMake: 'Crea una password per le app presso Google',
    delegate: 'Apri questa casella ai miei agenti',
    delegateHint:
      'Possono cercare e leggere le e-mail e preparare risposte. Nulla parte senza il tuo consenso.',
    incoming: 'Ricezione (IMAP)',
    outgoing: 'Invio (SMTP)',
    server: 'Server',
    port: 'Porta',
    serversHint:
      'Trovi i server nelle pagine di aiuto del tuo fornitore. La connessione è sempre cifrata.',
    more: 'Altre impostazioni',
    label: 'Nome della casella in Dovrane',
    user: 'Nome utente',
    userHint: 'Solo se non è il tuo indirizzo.',
    smtpUser: 'Nome utente per l’invio',
    smtpPassword: 'Password per l’invio',
    smtpHint: 'Solo se l’invio ne richiede un altro.',
    saveAnyway: 'Salva comunque',
    fault: {
      name: 'Non esiste un server con questo nome.',
      port: 'Il server non risponde su questa porta.',
      encryption: 'Su questa porta non è possibile una connessione cifrata.',
      certificate: 'Il certificato del server non è valido; altri potrebbero leggere.',
      password: 'Il server rifiuta il nome utente o la password.',
      outlook:
        'Outlook non accetta più password da altri programmi, nemmeno quella giusta. Scegli invece «Aggiungi Outlook».',
      other: 'Il server non ha risposto come un server di posta.',
    },
    refusal: {
      known: 'Questa casella di posta è già collegata.',
      tooMany: 'Hai collegato tutte le caselle possibili. Prima rimuovine una.',
      invalid: 'Controlla l’indirizzo e i server: uno di loro non può esistere.',
      failed: 'Non ha funzionato. Riprova.',
    },
  },
  connectors: { connected: 'Collegata', error: 'Errore', disconnected: 'Non ancora letta' },
  contacts: {
    title: 'Contatti',
    mailboxes: 'Caselle di posta',
    lead: 'Le persone con cui scambi e-mail.',
    search: 'Cerca una persona',
    refresh: 'Aggiorna',
    read: 'Caselle lette',
    sent: '{{n}} {{n:inviata|inviate}}',
    received: '{{n}} {{n:ricevuta|ricevute}}',
    hide: 'Nascondi {{name}}',
    hidden: '{{name}} non compare più nei tuoi contatti.',
    showAgain: 'Ripristina',
    noMatch: 'Nessuno corrisponde a «{{query}}».',
    empty: 'Ancora nessun contatto',
    emptyHint: 'Compaiono appena scambi e-mail con qualcuno.',
  },
});
