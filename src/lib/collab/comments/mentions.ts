import { foldDiacritics, type Person } from '@dovrane/ui';
import type { Mentioned } from '../commentsStore.ts';

/** Whom a comment can speak to. */
export interface MentionOffer {
  search(query: string): readonly Person[] | Promise<readonly Person[]>;
  /** Offered before anything is typed. */
  people: readonly Person[];
  /** The agent that can be called here, offered first. */
  opens?: { name: string } | null | undefined;
}

/** No person's id. */
const AGENT = 'agent';

/** The people and the agent that a typed text may mean; `agentNote` tells the agent from people. */
export async function candidatesFor(
  { search, people, opens }: MentionOffer,
  query: string,
  agentNote: string,
): Promise<Person[]> {
  const agents = opens ? [{ id: AGENT, name: opens.name, secondary: agentNote }] : [];
  if (!query) return [...agents, ...people];
  const typed = foldDiacritics(query);
  const meant = agents.filter(({ name }) => foldDiacritics(name).includes(typed));
  return [...meant, ...(await search(query))];
}

export function mentionOf({ id, name }: Person): Mentioned {
  return id === AGENT ? { kind: 'agent', name } : { kind: 'person', id, name };
}

export const mentionKey = (mention: Mentioned) =>
  mention.kind === 'agent' ? AGENT : `person ${mention.id}`;

/** Behind an "@" that begins a word: a name, with room for a second one. */
const TYPED = /(?:^|[\s([{“«"'])@([\p{L}\p{N}.’'-]*(?: [\p{L}\p{N}.’'-]*)?)$/u;

/** What is typed of a name before the caret; null when nobody is being mentioned there. */
export function mentionQueryAt(
  text: string,
  caret: number,
  chosen: readonly Mentioned[] = [],
): string | null {
  const typed = TYPED.exec(text.slice(0, caret))?.[1];
  if (typed === undefined || chosen.some(({ name }) => typed.startsWith(name))) return null;
  return typed;
}

/** Puts the whole name in the place of what was typed of it. */
export function completeMention(text: string, caret: number, typed: string, name: string) {
  const before = `${text.slice(0, caret - typed.length)}${name} `;
  return { text: before + text.slice(caret).trimStart(), caret: before.length };
}

/** A mention that was written into the text goes with its words there. */
export function stillMeant(
  mentions: readonly Mentioned[],
  before: string,
  after: string,
): readonly Mentioned[] {
  const left = mentions.filter(
    ({ name }) => after.includes(`@${name}`) || !before.includes(`@${name}`),
  );
  return left.length === mentions.length ? mentions : left;
}
