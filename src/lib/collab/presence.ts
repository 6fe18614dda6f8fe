import type { Presence } from '@dovrane/engines/together/presence.ts';
import * as v from 'valibot';
import { presenceColorOf, type PresenceColor } from '#lib/bridge/wire/personColour.ts';

export { PRESENCE_COLORS, type PresenceColor } from '#lib/bridge/wire/personColour.ts';

/** How people see each other in a document. */
export interface Person {
  /** May be empty. */
  name: string;
  /** As it came from outside. */
  color: string;
  kind?: 'agent' | undefined;
}

/** Somebody else in the same document. */
export interface PresencePeer extends Person {
  /** Unlike those of all others. */
  peer: string;
}

/**
 * Tells who is here, with what else is to be shown of them. Carets move all the time; people come and go now and then.
 */
export function followPeople<Seat extends Person, Shown extends object>(
  seats: Pick<Presence<Seat>, 'onChange'>,
  show: (seat: Seat) => Shown,
  tell: (people: (PresencePeer & Shown)[]) => void,
): () => void {
  let last = '[]';
  return seats.onChange((others) => {
    const people = [...others].map(([peer, seat]) => {
      const { name, color, kind } = seat;
      return { ...show(seat), peer: String(peer), name: cleanPeerName(name), color, kind };
    });
    const now = JSON.stringify(people);
    if (now === last) return;
    last = now;
    tell(people);
  });
}

export { presenceColorOf, presenceColorOf as colourOfName };

export function presenceColorFor(name: string, fallback: string): PresenceColor {
  return presenceColorOf(name || fallback);
}

export function presenceInitials(name: string, fallback = '?'): string {
  const words = name.trim().split(/\s+/);
  const [first = '', second] = words;
  const letters = second === undefined ? firstOf(first, 2) : firstOf(first, 1) + firstOf(second, 1);
  return (letters || firstOf(fallback, 2) || '?').toUpperCase();
}

/** An accent or a half of a letter never stands alone. */
function firstOf(text: string, count: number): string {
  return Array.from(text.normalize('NFC')).slice(0, count).join('');
}

/** Without what cannot be seen, and could make a name look like another one. */
export function cleanPeerName(name: string | null | undefined): string {
  return (name ?? '').replace(/[\p{Cc}\p{Cf}]/gu, '').trim();
}

export interface Identity {
  name: string;
  color: PresenceColor;
}

const textOrNone = v.fallback(v.string(), '');
const personSchema = v.object({ firstName: textOrNone, lastName: textOrNone });

export function identityFromProfile(profile: object): Identity;
export function identityFromProfile(profile: object | null | undefined): Identity | undefined;
export function identityFromProfile(profile: object | null | undefined): Identity | undefined {
  if (!profile) return undefined;
  const { firstName, lastName } = v.parse(personSchema, profile);
  const name = `${firstName} ${lastName}`.trim();
  return { name, color: presenceColorOf(name) };
}

const accountSchema = v.looseObject({ userId: v.pipe(v.string(), v.minLength(1)) });

/** Takes the record of an account, or one that holds it under `user`. */
export function identityFromAccount(account: unknown): (Identity & { userId: string }) | undefined {
  const { user = account }: { user?: unknown } = Object(account);
  if (!v.is(accountSchema, user)) return undefined;
  return { userId: user.userId, ...identityFromProfile(user) };
}
