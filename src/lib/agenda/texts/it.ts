import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  scheduler: {
    everyMinutes: 'ogni {{n}} minuti',
    everyDay: 'Ogni giorno',
    everyWeekday: 'Ogni giorno feriale',
    everyHourAt: 'ogni ora ai {{mm}}',
    weeklyOn: '{{day}} alle {{time}}',
    monthlyOn: 'il {{day}} del mese alle {{time}}',
    atTime: 'alle {{time}}',
    day0: 'domenica',
    day1: 'lunedì',
    day2: 'martedì',
    day3: 'mercoledì',
    day4: 'giovedì',
    day5: 'venerdì',
    day6: 'sabato',
  },
});
