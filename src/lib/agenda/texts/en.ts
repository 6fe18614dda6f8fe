import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  scheduler: {
    everyMinutes: 'every {{n}} minutes',
    everyDay: 'Every day',
    everyWeekday: 'Every working day',
    everyHourAt: 'every hour at {{mm}}',
    weeklyOn: '{{day}} at {{time}}',
    monthlyOn: 'on the {{day}} of the month at {{time}}',
    atTime: 'at {{time}}',
    day0: 'Sunday',
    day1: 'Monday',
    day2: 'Tuesday',
    day3: 'Wednesday',
    day4: 'Thursday',
    day5: 'Friday',
    day6: 'Saturday',
  },
});
