import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/start.ts';

export default translationOf<typeof french>()({
  start: {
    greeting: 'Ciao {{name}}',
    home: 'Pagina iniziale',
    settings: 'Impostazioni',
    signOut: 'Esci',
    projects: 'Inizia in un progetto',
    threads: 'Ultime conversazioni',
    noThreads: 'Ancora nessuna conversazione',
    untitled: 'Senza titolo',
    reconnecting: 'Connessione persa. La pagina si aggiornerà da sola…',
    inProject: 'Nuova conversazione nel progetto «{{project}}»',
    leaveProject: 'Inizia fuori da questo progetto',
    noModel:
      'Non è ancora collegato nessun modello linguistico. Queste richieste funzionano subito, con esempi già scritti:',
    connect: 'Collega un modello',
    connectHow:
      'Riavvia Dovrane con l’indirizzo di un server di modelli, su questo computer o altrove:',
    connectMore:
      'Deve parlare il protocollo “chat completions”. Scegli il suo modello con --llm-model NOME e indica il file con la chiave con --llm-key-file FILE.',
    idle: 'Conversazione',
    running: 'Un agente ci sta lavorando',
    waiting: 'Aspetta la tua risposta',
  },
  splash: { workspace: 'Lo spazio per imparare e lavorare con gli agenti', signIn: 'Accedi' },
});
