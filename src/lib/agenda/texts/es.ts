import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  scheduler: {
    everyMinutes: 'cada {{n}} minutos',
    everyDay: 'Cada día',
    everyWeekday: 'Cada día laborable',
    everyHourAt: 'cada hora a y {{mm}}',
    weeklyOn: '{{day}} a las {{time}}',
    monthlyOn: 'el {{day}} de cada mes a las {{time}}',
    atTime: 'a las {{time}}',
    day0: 'domingo',
    day1: 'lunes',
    day2: 'martes',
    day3: 'miércoles',
    day4: 'jueves',
    day5: 'viernes',
    day6: 'sábado',
  },
});
