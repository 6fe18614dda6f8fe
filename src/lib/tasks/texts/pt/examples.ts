import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/examples.ts';

export default translationOf<typeof french>()({
  revisionPreset: {
    title: 'Rever um assunto',
    sub: 'Um agente prepara material para rever, ao ritmo certo.',
    subject: 'Matéria',
    subjectPlaceholder: 'Biologia',
    topic: 'Tema',
    topicPlaceholder: 'A fotossíntese',
    topicPart: ', sobretudo {{topic}}',
    level: 'Nível',
    level_beginner: 'principiante',
    level_intermediate: 'intermédio',
    level_advanced: 'avançado',
    format: 'De que forma',
    format_cards: 'Cartões',
    format_quiz: 'Perguntas',
    format_summary: 'Resumo',
    name: 'Rever: {{subject}}',
    objective_cards:
      'Fazer cartões de revisão sobre {{subject}}{{topic}} (nível {{level}}), diferentes dos que já tenho.',
    objective_quiz:
      'Fazer-me cinco perguntas sobre {{subject}}{{topic}} (nível {{level}}), com as respostas no fim.',
    objective_summary:
      'Resumir numa página o que é preciso saber sobre {{subject}}{{topic}} (nível {{level}}).',
    open: 'Preparar a tarefa',
  },
  scheduler: {
    rhythmMorning: 'De manhã',
    rhythmMorningLead: 'Para começar o dia com as ideias claras.',
    rhythmWeekly: 'Todas as semanas',
    rhythmWeeklyLead: 'Para saber em que ponto está.',
    rhythmMonthly: 'Todos os meses',
    rhythmMonthlyLead: 'Para ver de longe, e arrumar.',
    rhythmOffbeat: 'Fora de horas',
    rhythmOffbeatLead: 'Quando mais ninguém se lembra.',
    rhythmWatches: 'Vigilâncias',
    rhythmWatchesLead: 'Nada dizem enquanto nada mudar.',
    watchBadge: 'Vigilância',
    seedMineTag: 'O seu projeto',
    blankLead: 'Outra ideia?',
    blankStart: 'Começar do zero',
  },
});
