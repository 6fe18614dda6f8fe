import { cleanPeerName } from '#lib/collab/presence.ts';

/** How people and agents are called whose names may be missing. */
export interface PeerWords {
  anonymous: string;
  agent: string;
  agentOf(name: string): string;
}

const NO_WORDS: PeerWords = { anonymous: '', agent: '', agentOf: (name) => name };

export function nameOfPeer(
  { name, kind }: { name: string; kind?: 'agent' | undefined },
  words: PeerWords = NO_WORDS,
): string {
  const own = cleanPeerName(name);
  if (kind === 'agent') return own ? words.agentOf(own) : words.agent;
  return own || words.anonymous;
}
