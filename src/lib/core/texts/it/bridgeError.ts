import type { bridgeError as french } from '../fr/bridgeError.ts';
import { translationOf } from '../dictionary.ts';

export const bridgeError = translationOf<typeof french>()({
  network: 'Connessione assente. Controlla la rete e riprova.',
  unauthorized: 'La sessione è terminata. Accedi di nuovo per continuare.',
  sign_in_failed: 'Accesso non riuscito. Riprova.',
  payment_required: 'Il tuo piano non lo prevede, oppure il credito è esaurito.',
  forbidden: 'Non hai l’autorizzazione per farlo.',
  not_found: 'Questo elemento non esiste, o non esiste più.',
  gone: 'Questo elemento è stato eliminato.',
  conflict: 'Nel frattempo qualcuno lo ha modificato. Dai un’occhiata prima di riprovare.',
  precondition_failed: 'Esiste una versione più recente. Ricarica e ripeti la modifica.',
  rate_limited: 'Troppe richieste in una volta. Attendi un momento.',
  validation: 'Questi dati non possono essere accettati così come sono.',
  too_long: 'È troppo lungo. Accorcialo, poi riprova.',
  server: 'Il servizio ha avuto un problema. Riprova tra un momento.',
  not_configured: 'Questa funzione qui non è ancora configurata.',
  no_bridge: 'L’app non è collegata al servizio. Ricarica la pagina.',
  unknown: 'Non ha funzionato. Riprova.',
});
