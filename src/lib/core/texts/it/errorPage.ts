import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/errorPage.ts';

export default translationOf<typeof french>()({
  errorPage: {
    retry: 'Riprova',
    back: 'Torna alle conversazioni',
    backToActivity: 'Torna alle attività',
    backToArtifacts: 'Torna ai miei documenti',
    backToCampaigns: 'Torna alle campagne',
    backToCheckpoints: 'Torna alle verifiche',
    backToKnowledge: 'Torna alle basi di conoscenza',
    backToMemory: 'Torna alla memoria',
    backToPatients: 'Torna ai pazienti',
    backToPrograms: 'Torna ai programmi',
    backToProjects: 'Torna ai progetti',
    backToRevision: 'Torna al ripasso',
    backToSites: 'Torna ai siti',
    backToThread: 'Torna alla conversazione',
    missingTitle: 'Questa pagina non esiste',
    missingBody: 'L’indirizzo potrebbe essere incompleto, oppure la pagina è stata spostata.',
    brokenTitle: 'Impossibile aprire questa pagina',
    brokenBody: 'Il problema è nostro. Ciò che hai salvato non è stato toccato.',
    rateLimitedTitle: 'Troppe richieste in una volta',
    rateLimitedBody: 'Attendi un momento, poi riprova.',
    rateLimitedBodyWithWait: 'Riprova tra {{seconds}} {{seconds:secondo|secondi}}.',
    unavailableTitle: 'Questa pagina al momento non è disponibile',
    threadUnavailableTitle: 'Questa conversazione al momento non è disponibile',
    unavailableBody:
      'Il servizio non risponde. I tuoi dati sono al sicuro: riprova tra un momento.',
  },
});
