import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { Tone } from '@dovrane/ui/chips/tones.ts';
import { extensionOf } from '@dovrane/ui/files/fileName.ts';
import { loading } from '@dovrane/ui/icons/roles.ts';
import type { RoomState } from '#lib/collab/roomWay.svelte.ts';

const LANGUAGES = new Map([
  ['htm', 'html'],
  ['svg', 'html'],
  ['js', 'javascript'],
  ['mjs', 'javascript'],
]);

/** What the code editor calls the language of a file. */
export function codeLanguageOf(path: string): string {
  const extension = extensionOf(path);
  return LANGUAGES.get(extension) ?? extension;
}

interface ConnectionFace {
  tone: Tone;
  icon?: IconSource;
  word: 'connLive' | 'connConnecting' | 'connSolo' | 'connOffline';
}

const CONNECTING: ConnectionFace = { tone: 'warn', icon: loading, word: 'connConnecting' };
const SOLO: ConnectionFace = { tone: 'neutral', word: 'connSolo' };

const FACES: Readonly<Record<RoomState, ConnectionFace>> = {
  joining: CONNECTING,
  live: { tone: 'good', word: 'connLive' },
  local: SOLO,
  unreadable: SOLO,
  'over-budget': SOLO,
  rejoining: CONNECTING,
};

/** How a page is joined to the others who write in it. */
export function connectionFace(
  state: RoomState,
  { isOffline, isAlone }: { isOffline: boolean; isAlone: boolean },
): ConnectionFace {
  if (isOffline) return { tone: 'bad', word: 'connOffline' };
  return isAlone ? SOLO : FACES[state];
}
