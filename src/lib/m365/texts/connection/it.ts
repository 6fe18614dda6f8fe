import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'I file di OneDrive e di SharePoint accanto ai tuoi, e le tue e-mail di Outlook',
      state: {
        connected: 'Collegato',
        reconnect: 'Accesso terminato',
        none: 'Non collegato',
      },
      unread: 'Al momento non si sa quali account sono collegati.',
      openFiles: 'Vedi i file',
      withdraw: 'Scollega',
      withdrawTitle: 'Scollegare l’account Microsoft?',
      withdrawCancel: 'Mantienilo',
      withdrawBody:
        'Dovrane non ne legge più i file e le e-mail, e i link tra i tuoi file non si aprono più qui. Da Microsoft non cambia nulla, e le copie restano.',
      result: {
        connected: 'Il tuo account Microsoft è collegato.',
        scope_declined:
          'Non è stato consentito tutto ciò che era chiesto, quindi non è cambiato nulla. Riprova e consenti tutto.',
        other_account: 'Era un account diverso da quello collegato. Scollega prima quello.',
        consent_denied:
          'Non è stato collegato nulla: l’accesso è stato rifiutato. Puoi riprovare quando vuoi.',
        session_ended: 'Il collegamento ha richiesto troppo tempo. Ricomincia.',
        provider_unavailable: 'Microsoft non risponde. Riprova più tardi.',
        connection_failed: 'Non è stato possibile collegare l’account. Riprova tra poco.',
        resource_not_allowed_by_organization:
          'La tua organizzazione non permette questo accesso. Chi la amministra può cambiarlo.',
        account_not_of_the_organization_tenant:
          'Questo account non è della tua organizzazione. Usa quello che ti ha dato.',
        resource_not_for_personal_accounts: 'Funziona solo con un account di lavoro o di scuola.',
        withdrawn: 'L’account Microsoft è scollegato.',
        withdraw_cancelled: 'L’account Microsoft resta collegato.',
        withdraw_failed: 'Non è stato possibile scollegare l’account. Riprova tra poco.',
      },
      mailbox: {
        label: 'Casella di Outlook',
        about: 'Leggi e scrivi le sue e-mail in Dovrane',
        waits: 'Il suo account non è più collegato',
        add: 'Aggiungi la casella',
        write: 'Consenti di spostare e-mail e di inviarne di grandi',
        writeHint: 'Non può ancora spostare e-mail né inviarne di grandi',
        added: 'Aggiunta',
        none: 'Non aggiunta',
      },
      runs: {
        label: 'I tuoi agenti',
        about: 'Accesso a file ed e-mail; chiedono prima di cambiare qualcosa',
        allow: 'Consenti',
        stop: 'Non consentire più',
        yes: 'Consentito',
        files: 'Solo i file',
        no: 'Non consentito',
      },
      outlook: {
        added: 'La casella del tuo account Microsoft è collegata.',
        unconfigured: 'Qui non si possono aggiungere caselle di account Microsoft.',
        not_lent:
          'La casella non è stata aggiunta: leggere e inviare e-mail non è stato consentito. Riprova e consenti entrambe le cose.',
        reconnect: 'Ricollega l’account Microsoft prima di aggiungere la sua casella.',
        expired: 'Ci è voluto troppo tempo. Aggiungi di nuovo la casella.',
        denied:
          'La casella non è stata aggiunta: l’accesso è stato rifiutato. Puoi riprovare quando vuoi.',
        choose_organization:
          'L’account appartiene a più organizzazioni e per la casella non ne è stata scelta nessuna.',
        failed: 'Non è stato possibile aggiungere la casella. Riprova tra poco.',
      },
      grant: {
        granted: 'Da ora i tuoi agenti possono usare il tuo account Microsoft.',
        unconfigured: 'Qui gli agenti non possono usare account Microsoft.',
        expired: 'Nel frattempo la sessione è terminata. Consentilo di nuovo.',
        denied:
          'I tuoi agenti continuano a non poter usare l’account: l’accesso è stato rifiutato.',
        other_account:
          'Era un account diverso da quello collegato. I tuoi agenti non possono usare nessuno dei due.',
        choose_organization:
          'L’account appartiene a più organizzazioni e per i tuoi agenti non ne è stata scelta nessuna.',
        failed: 'Non è stato possibile salvarlo. Riprova tra poco.',
      },
    },
  },
});
