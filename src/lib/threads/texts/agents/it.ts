import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    liveWork: {
      stopAgent: 'Ferma',
      stopAgentConfirm: 'Ferma questo agente',
      retry: 'Affida lo stesso compito a un nuovo agente',
      retryFailed: 'Non è stato possibile far ripartire il compito. Riprova fra poco.',
      pageStopAsked: 'L’agente si ferma appena ha finito quello che sta facendo.',
      pageStopFailed: 'Non è stato possibile fermare l’agente. Riprova fra poco.',
      hereRunning: '{{n}} {{n:agente lavora|agenti lavorano}} qui',
      agentsOne: '1 agente',
      agents: '{{n}} agenti',
      foldName: '{{name}} × {{n}}',
      panelHead: '{{running}} di {{total}} {{total:agente|agenti}} al lavoro',
      panelHeadIdle: '{{total}} {{total:agente|agenti}}',
      filterLabel: 'Agenti mostrati',
      filterRunning: 'In corso',
      filterDone: 'Finiti',
      filterFailed: 'Interrotti',
      filterAll: 'Tutti',
      panelEmpty: 'Nessun agente ha ancora aiutato qui.',
      close: 'Chiudi il lavoro di questo agente',
      views: 'Che cosa si vede',
      steps: 'Passaggi',
      report: 'Rapporto',
      noReport: 'Questo agente non ha lasciato un rapporto.',
      reportToCome: 'Il rapporto arriva quando l’agente ha finito.',
      reportUnread: 'Non è stato possibile leggere il rapporto.',
      unread: 'Non è stato possibile leggere il lavoro di questo agente.',
      say: 'Di’ qualcosa a questo agente',
      said: 'Tu: {{text}}',
      saidTooLate: 'L’agente ha finito prima di poter leggere il tuo messaggio.',
      sayFailed: 'Il tuo messaggio non è arrivato. Riprova fra poco.',
    },
  },
});
