import { isAddress, mediaIn, type MediaRef } from '../kinds/media.ts';
import { listIn, recordIn, textIn, type Member, type Members } from '../kinds/members.ts';
import { FLOW_BLOCKS, isFlowType } from './blocks.ts';
import { readFlowBlock, readSection, type Lesson } from './lesson.ts';

/** The cover stands in a text of its own. */
export function coverOf({ cover }: Pick<Lesson, 'cover'>): MediaRef | undefined {
  try {
    return cover ? mediaIn(JSON.parse(cover)) : undefined;
  } catch {
    // Nobody can say what picture was meant.
    return undefined;
  }
}

/**
 * The paths of the files beside a lesson that it names: its cover, what its blocks show and give away, what is read aloud. Whoever
 * packs, previews or publishes a lesson takes these along, and no others.
 */
export function filesOfLesson(stored: unknown): Set<string> {
  const own = recordIn(stored);
  const certificate = recordIn(recordIn(own['meta'])['certificate']);
  const named = [
    ...filesOfMedia(coverOf({ cover: textIn(own['cover']) })),
    textIn(certificate['signatureImage']),
    ...listIn(own['sections']).flatMap((section) => [
      ...filesOfMedia(readSection(section).narration),
      ...listIn(recordIn(section)['blocks']).flatMap(filesOfBlock),
    ]),
  ];
  return new Set(named.filter((path) => path && !isAddress(path)).map(barePath));
}

/** "./media/a.png" and "media/a.png" are one file. */
export const barePath = (path: string): string => path.replace(/^(\.\/)+/, '');

function filesOfBlock(stored: unknown): string[] {
  const { type, props } = readFlowBlock(stored);
  return isFlowType(type) ? filesIn(FLOW_BLOCKS[type].members, props) : [];
}

const filesIn = (members: Members, stored: unknown): string[] => {
  const own = recordIn(stored);
  return Object.entries(members).flatMap(([name, member]) => filesOf(member, own[name]));
};

function filesOf(member: Member, value: unknown): string[] {
  switch (member.is) {
    case 'file':
      return [textIn(value)];
    case 'media':
      return filesOfMedia(mediaIn(value));
    case 'list':
      return listIn(value).flatMap((one) => filesIn(member.of, one));
    case 'record':
      return filesIn(member.of, value);
    default:
      return [];
  }
}

function filesOfMedia(media: MediaRef | undefined): string[] {
  if (!media) return [];
  const { value, lqip = '', chapters = '', captions = [], descriptions = [] } = media;
  return [value, lqip, chapters, ...[...captions, ...descriptions].map(({ src }) => src)];
}
