import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/examples.ts';

export default translationOf<typeof french>()({
  revisionPreset: {
    title: 'Repasar un tema',
    sub: 'Un agente te prepara con qué repasar, al ritmo adecuado.',
    subject: 'Materia',
    subjectPlaceholder: 'Biología',
    topic: 'Tema',
    topicPlaceholder: 'La fotosíntesis',
    topicPart: ', sobre todo {{topic}}',
    level: 'Nivel',
    level_beginner: 'principiante',
    level_intermediate: 'intermedio',
    level_advanced: 'avanzado',
    format: 'De qué forma',
    format_cards: 'Tarjetas',
    format_quiz: 'Preguntas',
    format_summary: 'Resumen',
    name: 'Repaso: {{subject}}',
    objective_cards:
      'Haz tarjetas de repaso sobre {{subject}}{{topic}} (nivel {{level}}), distintas de las que ya tengo.',
    objective_quiz:
      'Hazme cinco preguntas sobre {{subject}}{{topic}} (nivel {{level}}), con las respuestas al final.',
    objective_summary:
      'Resume en una página lo que hay que saber sobre {{subject}}{{topic}} (nivel {{level}}).',
    open: 'Preparar la tarea',
  },
  scheduler: {
    rhythmMorning: 'Por la mañana',
    rhythmMorningLead: 'Para empezar el día con las ideas claras.',
    rhythmWeekly: 'Cada semana',
    rhythmWeeklyLead: 'Para saber cómo vas.',
    rhythmMonthly: 'Cada mes',
    rhythmMonthlyLead: 'Para tomar distancia, y poner orden.',
    rhythmOffbeat: 'A destiempo',
    rhythmOffbeatLead: 'Cuando nadie más lo piensa.',
    rhythmWatches: 'Seguimientos',
    rhythmWatchesLead: 'No dicen nada mientras nada cambie.',
    watchBadge: 'Seguimiento',
    seedMineTag: 'Tu proyecto',
    blankLead: '¿Tienes otra cosa en mente?',
    blankStart: 'Empezar de cero',
  },
});
