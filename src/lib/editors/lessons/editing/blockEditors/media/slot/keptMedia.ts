import { coverOf } from '@dovrane/engines/lessons/flow/files.ts';
import { isAddress, mediaIn, type MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import { recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import type { MediaKind } from '../../blockMedia.ts';

export interface KeptMedia {
  media: MediaRef;
  /** How its block calls it; "" when nobody has said anything of it. */
  name: string;
}

/** The pictures, films or sounds that a lesson shows from its own files, each once. */
export function keptMedia(lesson: unknown, kind: MediaKind): KeptMedia[] {
  const found = new Map<string, KeptMedia>();
  const take = (media: MediaRef | undefined, caption = '') => {
    if (!media || isAddress(media.value) || fileCategory({ path: media.value }) !== kind) return;
    const name = media.alt || caption;
    if (!found.get(media.value)?.name) found.set(media.value, { media, name });
  };
  const search = (value: unknown, caption: string): void => {
    if (Array.isArray(value)) return value.forEach((one: unknown) => search(one, caption));
    if (typeof value !== 'object' || value === null) return;
    const own = recordIn(value);
    if (typeof own['value'] === 'string') return take(mediaIn(own), caption);
    const said = textIn(own['caption']) || textIn(own['title']);
    for (const one of Object.values(own)) search(one, said);
  };
  take(coverOf({ cover: textIn(recordIn(lesson)['cover']) }));
  search(recordIn(lesson)['sections'], '');
  return [...found.values()];
}
