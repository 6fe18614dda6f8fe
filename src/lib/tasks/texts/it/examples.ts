import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/examples.ts';

export default translationOf<typeof french>()({
  revisionPreset: {
    title: 'Ripassa un argomento',
    sub: 'Un agente ti prepara di che ripassare, al ritmo giusto.',
    subject: 'Materia',
    subjectPlaceholder: 'Biologia',
    topic: 'Tema',
    topicPlaceholder: 'La fotosintesi',
    topicPart: ', soprattutto {{topic}}',
    level: 'Livello',
    level_beginner: 'principiante',
    level_intermediate: 'intermedio',
    level_advanced: 'avanzato',
    format: 'In che forma',
    format_cards: 'Carte',
    format_quiz: 'Domande',
    format_summary: 'Riassunto',
    name: 'Ripasso: {{subject}}',
    objective_cards:
      'Fai carte di ripasso su {{subject}}{{topic}} (livello {{level}}), diverse da quelle che ho già.',
    objective_quiz:
      'Fammi cinque domande su {{subject}}{{topic}} (livello {{level}}), con le risposte alla fine.',
    objective_summary:
      'Riassumi in una pagina quello che c’è da sapere su {{subject}}{{topic}} (livello {{level}}).',
    open: 'Prepara l’attività',
  },
  scheduler: {
    rhythmMorning: 'Al mattino',
    rhythmMorningLead: 'Per iniziare la giornata con le idee chiare.',
    rhythmWeekly: 'Ogni settimana',
    rhythmWeeklyLead: 'Per sapere a che punto sei.',
    rhythmMonthly: 'Ogni mese',
    rhythmMonthlyLead: 'Per guardare da lontano, e fare ordine.',
    rhythmOffbeat: 'Fuori tempo',
    rhythmOffbeatLead: 'Quando nessun altro ci pensa.',
    rhythmWatches: 'Osservazioni',
    rhythmWatchesLead: 'Non dicono niente finché non cambia nulla.',
    watchBadge: 'Osservazione',
    seedMineTag: 'Il tuo progetto',
    blankLead: 'Hai in mente altro?',
    blankStart: 'Parti da zero',
  },
});
