import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  ideasPage: {
    title: 'Idee',
    subtitle: 'Piccoli passi successivi, con un clic.',
    empty: 'Nessuna idea al momento. Nascono da quello che leggi e ripassi.',
  },
  ideas: {
    head: 'E adesso?',
    all: 'Tutte le idee',
    failed: 'Non è stato possibile caricare le idee.',
    later: 'Più tardi',
    laterFor: 'Più tardi: {{idea}}',
    actFailed: 'Non ha funzionato. Riprova.',
    checkpointTitle: 'Sai davvero «{{deck}}»?',
    checkpointLine: 'Una breve verifica, poi una ogni 30 giorni.',
    checkpointAct: 'Crea la verifica',
    checkpointDone: 'La verifica è pronta.',
    nudgeTitle: 'Ricordare a chi resta indietro in «{{name}}»',
    nudgeLine: 'Chi resta indietro riceve un promemoria da solo',
    nudgeAct: 'Attiva',
    goalPlanTitle: 'Un piano per «{{title}}»',
    goalPlanLine: 'Il tuo coach propone che cosa seguire ogni settimana.',
    goalPlanAct: 'Chiedi un piano',
    studyDocTitle: 'Ricorda «{{title}}»',
    studyDocLine: 'Hai letto questo documento in settimana. Un agente può ricavarne delle carte.',
    studyDocAct: 'Prepara le carte',
    studyDocPrompt: 'Prepara carte di ripasso da «{{title}}»',
  },
});
