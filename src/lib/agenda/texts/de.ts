import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  scheduler: {
    everyMinutes: 'alle {{n}} Minuten',
    everyDay: 'Jeden Tag',
    everyWeekday: 'Jeden Werktag',
    everyHourAt: 'jede Stunde um {{mm}}',
    weeklyOn: '{{day}} um {{time}}',
    monthlyOn: 'am {{day}}. des Monats um {{time}}',
    atTime: 'um {{time}}',
    day0: 'Sonntag',
    day1: 'Montag',
    day2: 'Dienstag',
    day3: 'Mittwoch',
    day4: 'Donnerstag',
    day5: 'Freitag',
    day6: 'Samstag',
  },
});
