import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  projectsColumn: {
    label: 'I tuoi progetti',
    search: 'Cerca un progetto',
    found: '{{n}} {{n:progetto trovato|progetti trovati}}',
    noMatch: 'Nessun progetto ha questo nome.',
    none: 'Ancora nessun progetto.',
    failed: 'Non è stato possibile caricare i progetti.',
    createTitle: 'Nuovo progetto',
    createLead:
      'Un progetto riunisce conversazioni e file, con istruzioni che i suoi agenti seguono sempre.',
    name: 'Nome',
    instructions: 'Istruzioni per gli agenti',
    instructionsHint: 'Facoltative. Puoi cambiarle in qualsiasi momento.',
    create: 'Crea progetto',
    createFailed: 'Non è stato possibile creare il progetto. Riprova tra un attimo.',
    choose: 'Apri un progetto',
    chooseText: 'Qui trovi le sue conversazioni, i suoi file e le sue istruzioni.',
    archivedTitle: 'Progetti archiviati',
    archivedText: 'Conservano conversazioni e file, e possono tornare in qualsiasi momento.',
    archivedNone: 'Nessun progetto archiviato',
    archivedOn: 'Archiviato il {{date}}',
    restore: 'Ripristina',
  },
  projectPage: {
    unreadable: 'Non è stato possibile caricare questo progetto.',
    deleted: 'Questo progetto è stato eliminato.',
    archived: 'Questo progetto è archiviato.',
    next: 'Prossime date',
    aside: 'Istruzioni e file',
    instructions: 'Istruzioni',
    instructionsEdit: 'Modifica le istruzioni',
    instructionsEmpty: 'Ciò che gli agenti devono sempre rispettare qui.',
    instructionsWrite: 'Scrivi le istruzioni',
    changedElsewhere:
      'Nel frattempo le istruzioni sono state cambiate altrove. Se salvi, il tuo testo le sostituisce.',
    instructionsNow: 'Istruzioni attuali',
    instructionsNone: 'Non ce ne sono più.',
    filter: 'Stato',
    search: 'Cerca in questo progetto',
    pinned: 'Fissata',
    threadsFailed: 'Non è stato possibile caricare le conversazioni.',
    threadsNone: 'Qui non ci sono ancora conversazioni.',
    threadsNoMatch: 'Nessuna conversazione corrisponde.',
    byAssistant: 'Risposta di un agente',
    byPerson: 'Di {{name}}',
    nobody: 'Ancora nessun messaggio',
  },
  contextMenu: {
    editDescription: 'Modifica la descrizione',
    confirmArchive: 'Archiviare «{{name}}»?',
    confirmArchiveText:
      'Lascia i tuoi elenchi, con le sue istruzioni e i suoi file. Lo ritrovi tra i progetti archiviati.',
    confirmDelete: 'Eliminare «{{name}}»?',
    confirmDeleteText:
      'Le sue istruzioni, i suoi file e le sue date spariscono per sempre. Le conversazioni e i documenti restano, fuori da ogni progetto.',
  },
});
