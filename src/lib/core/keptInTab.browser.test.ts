import { expect, test } from 'vitest';
import { ENTERED, keepOnlyEntriesOf } from './keptInTab.ts';

test('what was entered stays for the same person only', () => {
  keepOnlyEntriesOf('ada@example.org');
  sessionStorage.setItem(`${ENTERED}answers.1`, 'Lively');
  sessionStorage.setItem('scroll', '12');
  keepOnlyEntriesOf('ada@example.org');
  expect(sessionStorage.getItem(`${ENTERED}answers.1`)).toBe('Lively');

  keepOnlyEntriesOf('ben@example.org');
  expect(sessionStorage.getItem(`${ENTERED}answers.1`)).toBeNull();
  expect(sessionStorage.getItem('scroll')).toBe('12');
});
