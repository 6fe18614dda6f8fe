import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../../../together/loroInNode.ts';
import { pasteSlideOf, slideAsDeck } from '../across/betweenDecks.ts';
import { OpenDeck } from '../openDeck.ts';
import { openSample } from '../samples/openSample.ts';
import { duplicateSlide } from '../slides/editSlides.ts';
import { rulesNow } from './rules.ts';

beforeAll(startTogether);

test('the rules of a copied slide lead to the copy where they led to the slide, and in another deck nowhere else', () => {
  const { deck, keys } = openSample();
  const [, key = ''] = keys();
  const id = deck.addInteractive(`${key}/2`, 'mcq');
  for (const slide of ['1', '3']) deck.addSimpleEvent(id, 'correct', 'goto', '', slide);
  const led = (one: OpenDeck) => rulesNow(one).map(({ actions }) => Object(actions)[0].index);
  duplicateSlide(deck, key);
  expect(led(deck)).toEqual([1, 4, 2, 4]);

  const other = openSample();
  using onSlide = new OpenDeck(slideAsDeck(deck, key));
  const made = pasteSlideOf(onSlide, other.deck, other.keys()[0] ?? '');
  expect(led(other.deck)).toEqual([other.keys().indexOf(made), -1]);
});
