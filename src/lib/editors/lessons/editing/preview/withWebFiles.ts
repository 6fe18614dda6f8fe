import { coverOf, withFiles } from '@dovrane/engines/lessons/flow/files.ts';
import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { videoEmbedUrl } from '@dovrane/players/embeds/videoEmbedUrl.ts';

export interface LessonWithWebFiles {
  lesson: Stored;
  /** Where each of its files that come from the web lies. */
  addresses: ReadonlyMap<string, string>;
}

/**
 * The same lesson, with paths for what it shows from elsewhere: the page of a preview may fetch nothing itself, and gets
 * all from the page around it. Film sites play their films in frames of their own.
 */
export function withWebFiles(lesson: Stored): LessonWithWebFiles {
  const names = new Map<string, string>();
  const rename = (named: string) => {
    if (!/^https?:/i.test(named) || videoEmbedUrl(named)) return named;
    const name = names.get(named) ?? `web/${names.size + 1}`;
    names.set(named, name);
    return name;
  };
  const media = (stored: unknown) => {
    const own = recordIn(stored);
    return { ...own, value: rename(textIn(own['value'])) };
  };
  const picture = coverOf({ cover: textIn(lesson['cover']) });
  const cover = picture && { cover: JSON.stringify(media(picture)) };
  const sections = listIn(lesson['sections']).map((stored) => {
    const section = recordIn(stored);
    const { narration } = section;
    return {
      ...section,
      ...(typeof narration === 'object' && narration && { narration: media(narration) }),
      blocks: listIn(section['blocks']).map((block) => withFiles(block, rename)),
    };
  });
  return {
    lesson: { ...lesson, ...cover, sections },
    addresses: new Map([...names].map(([address, name]) => [name, address])),
  };
}
