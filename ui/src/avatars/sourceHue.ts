import type { Hue } from '../glyphs/hues.ts';

export const SOURCE_HUES = ['bleu', 'vert', 'violet', 'rose', 'sarcelle'] as const satisfies Hue[];

/** The hue of a content source: always the same for the same name. */
export function sourceHue(source: string): Hue {
  if (source === 'dovrane') return 'ardoise';
  if (source === 'onedrive') return 'bleu';
  return SOURCE_HUES[hashOf(source) % SOURCE_HUES.length] ?? 'bleu';
}

/** FNV-1a over the code units. */
function hashOf(text: string): number {
  let hash = 2_166_136_261;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16_777_619) >>> 0;
  }
  return hash;
}
