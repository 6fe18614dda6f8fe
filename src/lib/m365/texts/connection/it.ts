import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    microsoft: {
      about: 'I file di OneDrive e di SharePoint accanto ai tuoi',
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
        'Dovrane non ne legge più i file, e i link tra i tuoi file non si aprono più qui. Da Microsoft non cambia nulla, e le copie restano.',
      result: {
        connected: 'Il tuo account Microsoft è collegato.',
        scope_declined:
          'L’account è collegato, ma senza accesso ai suoi file. Ricollegalo e consenti tutto ciò che viene chiesto.',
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
    },
  },
});
