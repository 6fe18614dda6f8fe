import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { expect, it } from 'vitest';
import { readRequest } from './request.ts';

it.each<[Locale, string, string]>([
  ['en', 'Could you please explain to me how photosynthesis works?', 'How photosynthesis works'],
  ['en', 'Help me write a letter to my landlord, please.', 'A letter to my landlord'],
  ['en', 'Please', 'Please'],
  ['en', 'Please help me with tides', 'Tides'],
  ['en', 'Plan for three days', 'Plan for three days'],
  ['en', 'Prepare https://example.org/a', 'https://example.org/a'],
  ['fr', 'Pouvez-vous m’expliquer les volcans ?', 'Les volcans'],
  ['fr', 'Explique-moi la photosynthèse', 'La photosynthèse'],
  ['fr', 'Peux-tu m’aider avec mes devoirs ?', 'Mes devoirs'],
  ['de', 'Hilf mir bei den Gezeiten', 'Hilf mir bei den Gezeiten'],
  ['de', 'Können Sie mir bitte erklären, wie Zinsen entstehen?', 'Wie Zinsen entstehen'],
  ['it', 'Potresti spiegarmi come nasce un vulcano?', 'Come nasce un vulcano'],
  ['es', '¿Puedes explicarme cómo nace un volcán?', 'Cómo nace un volcán'],
  ['pt', 'Pode explicar-me como nasce um vulcão?', 'Como nasce um vulcão'],
])('reads what is asked for (%s): %s', (locale, objective, heading) => {
  expect(readRequest(objective, locale).heading).toBe(heading);
});

it('is quick with a long row of signs in the middle of a text', () => {
  const start = performance.now();
  for (const sign of ['!', ',', '. ']) readRequest(`Wait${sign.repeat(40_000)}what`, 'en');
  expect(performance.now() - start).toBeLessThan(5_000);
});
