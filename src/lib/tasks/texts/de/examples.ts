import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/examples.ts';

export default translationOf<typeof french>()({
  revisionPreset: {
    title: 'Ein Thema lernen',
    sub: 'Ein Agent bereitet Ihnen etwas zum Lernen vor, im passenden Rhythmus.',
    subject: 'Fach',
    subjectPlaceholder: 'Biologie',
    topic: 'Thema',
    topicPlaceholder: 'Fotosynthese',
    topicPart: ', vor allem {{topic}}',
    level: 'Niveau',
    level_beginner: 'Anfänger',
    level_intermediate: 'mittel',
    level_advanced: 'fortgeschritten',
    format: 'In welcher Form',
    format_cards: 'Karten',
    format_quiz: 'Fragen',
    format_summary: 'Zusammenfassung',
    name: 'Lernen: {{subject}}',
    objective_cards:
      'Machen Sie Lernkarten zu {{subject}}{{topic}} (Niveau: {{level}}), andere als die, die ich schon habe.',
    objective_quiz:
      'Stellen Sie mir fünf Fragen zu {{subject}}{{topic}} (Niveau: {{level}}), mit den Antworten am Schluss.',
    objective_summary:
      'Fassen Sie auf einer Seite zusammen, was man über {{subject}}{{topic}} wissen muss (Niveau: {{level}}).',
    open: 'Aufgabe vorbereiten',
  },
  scheduler: {
    rhythmMorning: 'Am Morgen',
    rhythmMorningLead: 'Für einen klaren Start in den Tag.',
    rhythmWeekly: 'Jede Woche',
    rhythmWeeklyLead: 'Damit Sie wissen, wo Sie stehen.',
    rhythmMonthly: 'Jeden Monat',
    rhythmMonthlyLead: 'Für den Blick aufs Ganze, und für Ordnung.',
    rhythmOffbeat: 'Zwischendurch',
    rhythmOffbeatLead: 'Wenn sonst niemand daran denkt.',
    rhythmWatches: 'Beobachtungen',
    rhythmWatchesLead: 'Sie schweigen, solange sich nichts ändert.',
    watchBadge: 'Beobachtung',
    seedMineTag: 'Ihr Projekt',
    blankLead: 'Etwas anderes im Sinn?',
    blankStart: 'Von vorn beginnen',
  },
});
