/*
 * Holds the Italian wording of the legal notice, the privacy statement and the terms, as one
 * constant nested by document, section and text key. The keys are those of the French object,
 * whose type is handed to `translationOf`, so whatever picks a text by its path can use the same
 * path in either language. Sentences may be rebuilt freely inside a string, but splitting or
 * merging strings would change the keys. The import from French is for types and leaves no trace
 * at run time. The reader is addressed as "tu" throughout, where French says "vous".
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type { fr as french } from './fr.ts';

/**
 * Keep the curly apostrophe in the texts: a straight one, as in "l'hosting", would end the
 * single-quoted string. List items can finish the sentence that `p1` opens, so they are worded
 * together: in `rights`, "puoi:" runs on through `i1` to `i4`, with semicolons and a closing full
 * stop, and `a1` starts afresh. "Noi" is defined twice, in `privacy.responsible.p1` and
 * `terms.service.p1`, because each document must make sense when read alone. The three links to
 * `{{notice}}` all read "note legali", so a new name for that page has to be changed in each.
 * `{{hosting}}` likewise stands in both the notice and the privacy statement.
 */
export const it = translationOf<typeof french>()({
  notice: {
    kicker: 'Chi c’è dietro Dovrane',
    lead: 'Chi gestisce questo servizio, chi sviluppa Dovrane e a chi puoi rivolgerti.',
    operator: {
      title: 'Gestore',
      p1: 'Questo servizio è gestito da:',
      i1: 'Nome | {{operator}}',
      i2: 'Indirizzo | {{address}}',
      i3: 'E-mail | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Registro | {{register}}',
      i5: 'Hosting | {{hosting}}',
      a1: 'Se hai installato Dovrane per conto tuo, per esempio sul tuo computer, il gestore sei tu e i tuoi dati restano da te.',
    },
    software: {
      title: 'Software',
      p1: 'Dovrane è progettato e sviluppato da {{maker}}. Si basa su software libero, indicato nell’<a href="{{licences}}">elenco delle licenze</a>.',
    },
    content: {
      title: 'Contenuti',
      p1: 'Dei testi, delle immagini e dei documenti creati qui rispondono le persone che li hanno creati o chiesti a un agente. Il gestore non li esamina prima che vengano condivisi o pubblicati.',
      p2: 'Un contenuto pubblicato con Dovrane ti sembra illecito o viola i tuoi diritti? Scrivi al gestore indicando l’indirizzo della pagina e il motivo. Lo esaminerà e, se necessario, lo rimuoverà.',
      p3: 'Dovrane porta anche a siti gestiti da altri, che sono gli unici a rispondere di ciò che contengono.',
    },
  },
  privacy: {
    kicker: 'I tuoi dati',
    lead: 'Dovrane conserva ciò che gli affidi perché tu possa ritrovarlo. Qui trovi quali dati riguarda, a che cosa servono e che cosa puoi decidere.',
    responsible: {
      title: 'Chi ne risponde',
      p1: 'Dei tuoi dati risponde il gestore indicato nelle <a href="{{notice}}">note legali</a>. In questo documento «noi» indica il gestore.',
      p2: 'Se hai ricevuto l’accesso dalla tua scuola, dal tuo datore di lavoro o dal tuo studio medico, è questa organizzazione a decidere che cosa viene trattato nel suo spazio. In quel caso agiamo per suo conto e le tue richieste vanno rivolte prima a lei.',
    },
    data: {
      title: 'Quali dati trattiamo',
      i1: 'Account | Il tuo indirizzo e-mail, il nome, la lingua, il fuso orario e gli spazi di cui fai parte.',
      i2: 'Conversazioni | I tuoi messaggi e allegati, le risposte degli agenti e le fasi del loro lavoro.',
      i3: 'Documenti | Ciò che crei, importi, condividi o pubblichi, con le versioni e i commenti.',
      i4: 'Apprendimento | Le tue carte, le risposte, i risultati e i progressi.',
      i5: 'Cartelle dei pazienti | Negli studi medici: generalità, consultazioni, lettere e fatture. Le protegge il segreto professionale.',
      i6: 'Servizi collegati | Ciò che scegli di aprire agli agenti, per esempio file di Microsoft 365.',
      i7: 'Dati tecnici | Date di accesso, tipo di dispositivo ed errori, perché il servizio funzioni e resti sicuro.',
    },
    purposes: {
      title: 'A che cosa servono',
      p1: 'Usiamo questi dati per fornire il servizio che chiedi, per proteggerlo e per rispettare la legge. Non li vendiamo, e in Dovrane non ci sono né pubblicità né tracciamento.',
      p2: 'Dove si applica il GDPR, ci basiamo sul contratto, sul nostro interesse legittimo a un servizio sicuro, sugli obblighi di legge e, per ciò che è facoltativo, sul tuo consenso. Puoi revocarlo in qualsiasi momento.',
    },
    agents: {
      title: 'Che cosa ricevono gli agenti',
      p1: 'Per risponderti, un agente trasmette a un modello linguistico ciò che il compito richiede: la tua domanda, la conversazione e i documenti che gli hai aperto.',
      p2: 'I tuoi contenuti non servono ad addestrare modelli, a meno che tu non acconsenta espressamente.',
      p3: 'Nessun agente prende su di te decisioni con effetti giuridici. L’agente propone, una persona decide.',
    },
    recipients: {
      title: 'Chi altro li riceve',
      i1: 'Le persone con cui condividi | Nei limiti dei diritti che concedi.',
      i2: 'I nostri responsabili del trattamento | Per l’hosting, i modelli linguistici e l’invio di messaggi. Seguono le nostre istruzioni.',
      i3: 'I servizi che colleghi o apri | Per esempio Microsoft 365, un video o una banca di immagini. Valgono le loro regole.',
      i4: 'Le autorità | Quando la legge ci obbliga.',
      a1: 'Hosting: {{hosting}}.',
      a2: 'Se i dati vanno in un Paese la cui protezione non è riconosciuta come adeguata né dalla Svizzera né dall’Unione europea, li tutelano clausole contrattuali tipo.',
    },
    device: {
      title: 'Sul tuo dispositivo',
      p1: 'Dovrane usa solo i cookie di cui ha bisogno:',
      i1: 'dovrane_session | Mantiene aperto il tuo accesso. Dopo 90 giorni senza visite la sessione termina.',
      i2: '__Host-dovrane_app_signed_in | Segnala alla pagina che esiste una sessione.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Ricordano per un anno lingua, tema e fuso orario.',
      a1: 'Il browser conserva anche le tue preferenze, ciò che non hai ancora inviato e il punto in cui hai lasciato una lezione. Tutto questo sparisce quando cancelli i dati del sito.',
    },
    retention: {
      title: 'Per quanto tempo',
      p1: 'Conserviamo i tuoi contenuti finché esiste il tuo account o finché non li elimini. Poi spariscono anche dalle copie di sicurezza, man mano che vengono sostituite.',
      p2: 'La legge impone di conservare più a lungo alcuni documenti, come le fatture e le cartelle dei pazienti.',
    },
    security: {
      title: 'Come li proteggiamo',
      p1: 'Ha accesso ai dati solo chi ne ha bisogno per il proprio lavoro. Se un incidente ti espone a un rischio, informiamo subito te e l’autorità competente.',
    },
    rights: {
      title: 'I tuoi diritti',
      p1: 'In qualsiasi momento puoi:',
      i1: 'sapere quali dati abbiamo su di te e riceverne una copia;',
      i2: 'farli correggere o cancellare;',
      i3: 'portarli con te in un formato comune;',
      i4: 'opporti al loro trattamento o farlo limitare.',
      a1: 'Scrivici all’indirizzo che trovi nelle <a href="{{notice}}">note legali</a>. Rispondiamo entro 30 giorni.',
      a2: 'Puoi anche rivolgerti a un’autorità: in Svizzera all’Incaricato federale della protezione dei dati e della trasparenza, nell’Unione europea all’autorità del tuo Paese.',
    },
    changes: {
      title: 'Se questo documento cambia',
      p1: 'La data in alto è quella dell’ultima versione. Ti avvisiamo prima di ogni modifica che conta per te.',
    },
  },
  terms: {
    kicker: 'Le regole',
    lead: 'Che cosa puoi aspettarti da Dovrane e che cosa ci aspettiamo da te. Queste condizioni valgono dal momento in cui usi il servizio.',
    service: {
      title: 'Il servizio',
      p1: 'Dovrane è uno spazio per imparare e lavorare con gli agenti: fai loro domande, affidi loro compiti e conservi ciò che ne nasce. Il servizio è fornito dal gestore indicato nelle <a href="{{notice}}">note legali</a>; «noi» indica il gestore.',
      p2: 'Se hai ricevuto l’accesso da un’organizzazione, valgono anche le sue regole.',
    },
    account: {
      title: 'Il tuo account',
      p1: 'Indica un indirizzo e-mail a cui ti si possa raggiungere e non cedere a nessuno il tuo accesso. Avvisaci se pensi che lo usi qualcun altro.',
      p2: 'Chi è minorenne ha bisogno del consenso di un genitore o della scuola.',
    },
    conduct: {
      title: 'Che cosa non è permesso',
      p1: 'Con Dovrane puoi fare tutto ciò che la legge permette. È vietato:',
      i1: 'violare la legge o i diritti altrui, o incaricarne un agente;',
      i2: 'ingannare, molestare o sorvegliare le persone;',
      i3: 'inserire dati altrui senza averne il diritto;',
      i4: 'aggirare le protezioni del servizio o disturbarne il funzionamento.',
      a1: 'In caso di violazione possiamo bloccare un contenuto o un account. Ti diciamo il motivo e, salvo urgenza, prima ascoltiamo te.',
    },
    agents: {
      title: 'Il lavoro degli agenti',
      p1: 'Un agente può sbagliare, anche quando sembra sicuro. Verifica ciò che conta prima di farvi affidamento.',
      p2: 'Le sue risposte non sostituiscono il parere di un medico, di un’avvocata o di altri specialisti. In uno studio medico, delle cure e delle fatture risponde chi cura.',
      p3: 'Quando permetti a un agente di agire a tuo nome, per esempio di inviare un messaggio, sei tu ad agire.',
    },
    content: {
      title: 'I tuoi contenuti',
      p1: 'Ciò che porti resta tuo, e così, per quanto la legge lo consente, ciò che gli agenti ne ricavano per te. Lo usiamo solo per fornire il servizio.',
      p2: 'Prima di condividere o pubblicare, accertati di averne il diritto. A seconda dei diritti che concedi, altri possono leggere, copiare o modificare i tuoi contenuti.',
    },
    availability: {
      title: 'Disponibilità',
      p1: 'Facciamo il possibile perché Dovrane funzioni sempre, ma non possiamo garantirlo. Annunciamo i lavori previsti.',
      p2: 'Il servizio si evolve. Se una funzione importante deve sparire, ti avvisiamo in tempo perché tu possa portare con te i tuoi contenuti.',
    },
    price: {
      title: 'Prezzi',
      p1: 'Se un’offerta è a pagamento, ne vedi il prezzo prima di sceglierla. Nulla viene addebitato senza il tuo consenso.',
    },
    end: {
      title: 'Fine del contratto',
      p1: 'Puoi andartene in qualsiasi momento e far eliminare il tuo account. Noi possiamo porre fine al servizio con un preavviso di 30 giorni, o senza preavviso in caso di violazione grave.',
      p2: 'Porta prima con te i tuoi contenuti: una volta eliminato l’account, nessuno può recuperarli.',
    },
    liability: {
      title: 'Responsabilità',
      p1: 'Rispondiamo senza limiti dei danni causati intenzionalmente o per colpa grave e delle lesioni alla vita o all’integrità fisica. Per il resto, la nostra responsabilità è esclusa per quanto la legge lo consente.',
    },
    law: {
      title: 'Diritto e modifiche',
      p1: 'Si applica il diritto del Paese in cui ha sede il gestore e sono competenti i tribunali di tale sede. Se agisci come consumatore, conservi la protezione e il foro che la legge del tuo Paese ti garantisce.',
      p2: 'Se modifichiamo queste condizioni, ti avvisiamo con almeno 30 giorni di anticipo. Se non sei d’accordo, puoi andartene prima che si applichino.',
    },
  },
});
