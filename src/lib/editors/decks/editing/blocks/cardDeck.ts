import { getContext, setContext } from 'svelte';
import type { ImagePicker } from './pictures/imagePicker.svelte.ts';

/** What the fields of a card need of the deck in which their block stands. */
export interface CardDeck {
  pictures: ImagePicker;
  /** The names of its variables. */
  variables: () => string[];
}

const CONTEXT = Symbol('card-deck');

export const provideCardDeck = (deck: CardDeck): CardDeck => setContext(CONTEXT, deck);
export const useCardDeck = (): CardDeck => getContext<CardDeck>(CONTEXT);
