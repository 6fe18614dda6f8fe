import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import {
  proposalsIn,
  propose,
  removeProposal,
  type Proposal,
  type Wish,
} from '@dovrane/engines/lessons/together/proposals.ts';
import type { Author } from '@dovrane/engines/lessons/together/recording.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { suggestionsRoomOf } from '#lib/bridge/wire/roomFrames.ts';
import { BotRoom } from '#lib/collab/botRoom.ts';
import { socketTransport } from '#lib/collab/roomSocket.ts';
import { webRoomGrant, webTicketProvider } from '#lib/collab/syncTickets.ts';
import { TICKET_REFUSED } from '#lib/collab/ticketBroker.ts';

export interface SuggestionSession {
  list(): readonly Proposal[];
  /** Answers how to stop. */
  onRemote(listener: () => void): () => void;
  post(wish: Wish): void;
  remove(id: string): void;
  close(): void;
}

/** What is suggested for a lesson, by and for all who may. Nothing where there is no room. */
export async function openSuggestionSession(
  artifactId: string,
  author: Author,
): Promise<SuggestionSession | undefined> {
  const [grant] = await Promise.all([webRoomGrant(artifactId), loadTogether()]);
  if (!grant || grant === TICKET_REFUSED) return undefined;
  const doc = suggestionsRoomOf(artifactId);
  const transport = socketTransport(grant.wsBase, doc, webTicketProvider(artifactId));
  const room = new BotRoom(new FlowCrdt(), transport);
  return {
    list: () => proposalsIn(room.held),
    onRemote: (listener) => room.onRemote(listener),
    post: (wish) => propose(room.held, wish, author),
    remove: (id) => removeProposal(room.held, id),
    close: () => room.close(),
  };
}
