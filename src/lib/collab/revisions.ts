import {
  cleanPeerName,
  presenceColorOf,
  presenceInitials,
  type PresenceColor,
} from './presence.ts';
import type { CollabWords } from './words.ts';

/** Who changed something, as engines note it. */
export interface RevisionAuthor {
  name: string;
  id?: string | undefined;
  kind?: 'agent' | undefined;
}

/** How an author is shown to `meId`. */
export function revisionAuthor(
  { name, id, kind }: RevisionAuthor,
  meId: string | null,
  words: CollabWords,
): { name: string; initials: string; colour: PresenceColor } {
  const known = cleanPeerName(name);
  const person = id && id === meId ? words('cmYou') : known || words('cmAnonymous');
  const agent = known ? words('cmAgentOf', { name: known }) : words('cmAgent');
  return {
    name: kind === 'agent' ? agent : person,
    initials: presenceInitials(known),
    colour: presenceColorOf(known),
  };
}
