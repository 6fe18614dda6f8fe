export default {
  scheduler: {
    everyMinutes: 'toutes les {{n}} minutes',
    everyDay: 'Chaque jour',
    everyWeekday: 'Chaque jour ouvré',
    everyHourAt: 'chaque heure à {{mm}}',
    weeklyOn: 'le {{day}} à {{time}}',
    monthlyOn: 'le {{day}} du mois à {{time}}',
    atTime: 'à {{time}}',
    day0: 'dimanche',
    day1: 'lundi',
    day2: 'mardi',
    day3: 'mercredi',
    day4: 'jeudi',
    day5: 'vendredi',
    day6: 'samedi',
  },
} as const;
