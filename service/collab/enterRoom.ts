import { suggestionsRoomOf } from '#lib/bridge/wire/roomFrames.ts';
import type { Reachable } from '../artifacts/assets.ts';
import type { Service } from '../common/service.ts';
import type { Guest, Visit } from './rooms/room.ts';
import { roomNameOf, roomsOf } from './rooms/rooms.ts';

/** For agents of other areas, who come in as pages do, only without a socket. Undefined when there is no such room. */
export const enterRoom = (
  service: Service,
  { artifact, access }: Reachable,
  guest: Omit<Guest, 'canWrite' | 'canComment'>,
): Visit | undefined =>
  roomsOf(service)?.enter(roomNameOf(artifact), artifact.id, { ...access, ...guest });

/** The same where people suggest what they may not write. */
export const enterSuggestions = (
  service: Service,
  { artifact: { id }, access: { canSuggest } }: Reachable,
  guest: Omit<Guest, 'canWrite' | 'canComment'>,
): Visit | undefined =>
  roomsOf(service)?.enter(suggestionsRoomOf(id), id, {
    ...guest,
    canWrite: canSuggest,
    canComment: false,
  });

/** Stores what its room holds, when this person has it open there; false otherwise. */
export function storeRoom(service: Service, { artifact }: Reachable, accountId: string): boolean {
  const rooms = roomsOf(service);
  if (!rooms?.hasPerson(artifact.id, accountId)) return false;
  rooms.keep(artifact.id);
  return true;
}
