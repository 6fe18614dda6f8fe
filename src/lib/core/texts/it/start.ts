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
    idle: 'Conversazione',
    running: 'Un agente ci sta lavorando',
    waiting: 'Aspetta la tua risposta',
  },
  splash: { workspace: 'Lo spazio per imparare e lavorare con gli agenti', signIn: 'Accedi' },
});
