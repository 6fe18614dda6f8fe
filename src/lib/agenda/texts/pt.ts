import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  scheduler: {
    everyMinutes: 'a cada {{n}} minutos',
    everyDay: 'Todos os dias',
    everyWeekday: 'Todos os dias úteis',
    everyHourAt: 'a cada hora aos {{mm}}',
    weeklyOn: '{{day}} às {{time}}',
    monthlyOn: 'no dia {{day}} do mês às {{time}}',
    atTime: 'às {{time}}',
    day0: 'domingo',
    day1: 'segunda-feira',
    day2: 'terça-feira',
    day3: 'quarta-feira',
    day4: 'quinta-feira',
    day5: 'sexta-feira',
    day6: 'sábado',
  },
});
