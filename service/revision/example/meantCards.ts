import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import type { Service } from '../../common/service.ts';
import { searchText } from '../../common/searchText.ts';
import type { Workspace } from '../../threads/threadFiles.ts';
import { decksOf, type StoredCard, type StoredDeck } from '../decks.ts';

/** The deck whose name stands in a request, or else the last one that was made in the conversation. */
export function deckMeant(
  service: Service,
  { accountId, threadId }: Workspace,
  asked: string,
): StoredDeck | undefined {
  const said = searchText(asked);
  const decks = decksOf(service, accountId);
  const named = decks.filter(({ name }) => said.includes(searchText(name)));
  const [longest] = named.toSorted((one, other) => other.name.length - one.name.length);
  return longest ?? decks.find((deck) => deck.threadId === threadId);
}

const NUMBER = /(?:card|carte|karte|carta|tarjeta|cartao) (\d+)/;

/** The card whose question stands in a request; its number alone may mean another one by now. */
export function cardMeant(cards: readonly StoredCard[], asked: string): StoredCard | undefined {
  const said = searchText(asked);
  const quoted = cards.find(({ contents }) =>
    said.includes(searchText(plainFront(contents.front))),
  );
  return quoted ?? cards[Number(NUMBER.exec(said)?.[1]) - 1];
}
