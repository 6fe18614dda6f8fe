import { expect, test } from 'vitest';
import { notificationDisplay } from './notificationDisplay.ts';

test.each([
  ['in the page that is being looked at', { looking: true }, ['toast']],
  ['outside it when nobody looks', { looking: false }, ['system']],
  [
    'in the page, until somebody is back, when it may not show anything outside',
    { looking: false, permission: 'denied' as const },
    ['toast', 'sticky'],
  ],
  ['by the desktop shell while nobody looks at its page', { looking: false, web: false }, []],
])('shows a notice once: %s', (_, surroundings, wanted) => {
  const display = notificationDisplay({ web: true, permission: 'granted', ...surroundings });
  const places = Object.entries(display).flatMap(([place, shown]) => (shown ? [place] : []));
  expect(places).toEqual(wanted);
});
