import { isAddress, mediaIn, type MediaRef } from '../kinds/media.ts';
import {
  file,
  listIn,
  media,
  record,
  recordIn,
  textIn,
  type Member,
  type Members,
  type Stored,
} from '../kinds/members.ts';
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

/** The same block, with other paths for the files that it names; "/a.png" is taken for one too. */
export const withPaths = (stored: unknown, rename: (path: string) => string): Stored =>
  withFiles(stored, (named) =>
    isAddress(named.replace(/^\/\b/, '')) ? named : rename(barePath(named)),
  );

/** The same block, with other names for all that it shows, be they paths or addresses. */
export function withFiles(stored: unknown, rename: (named: string) => string): Stored {
  const block = recordIn(stored);
  const { type, props } = readFlowBlock(block);
  if (!isFlowType(type)) return block;
  return { ...block, props: membersWithPaths(FLOW_BLOCKS[type].members, props, rename) };
}

/** The same lesson, with other paths for all files that it names. */
export function lessonWithPaths(stored: Stored, rename: (path: string) => string): Stored {
  const cover = coverOf({ cover: textIn(stored['cover']) });
  const own = membersWithPaths(NAMING, stored, rename);
  return {
    ...own,
    ...(cover && {
      cover: JSON.stringify(
        membersWithPaths({ cover: media }, { cover: JSON.parse(textIn(stored['cover'])) }, rename)[
          'cover'
        ],
      ),
    }),
    sections: listIn(stored['sections']).map((section) => ({
      ...membersWithPaths({ narration: media }, section, rename),
      blocks: listIn(recordIn(section)['blocks']).map((block) => withPaths(block, rename)),
    })),
  };
}

/** What names a file beside cover and sections. */
const NAMING: Members = { meta: record({ certificate: record({ signatureImage: file }) }) };

function membersWithPaths(
  members: Members,
  stored: unknown,
  rename: (named: string) => string,
): Stored {
  const moved = (value: unknown): unknown =>
    typeof value === 'string' && value ? rename(value) : value;
  const movedMedia = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(movedMedia);
    if (typeof value !== 'object' || value === null) return moved(value);
    return Object.fromEntries(
      Object.entries(value).map(([name, one]) => [name, PATHS.has(name) ? movedMedia(one) : one]),
    );
  };
  const read = (member: Member | undefined, value: unknown): unknown => {
    switch (member?.is) {
      case 'file':
        return moved(value);
      case 'media':
        return movedMedia(value);
      case 'list':
        return listIn(value).map((one) => membersWithPaths(member.of, one, rename));
      case 'record':
        return membersWithPaths(member.of, value, rename);
      default:
        return value;
    }
  };
  return Object.fromEntries(
    Object.entries(recordIn(stored)).map(([name, value]) => [name, read(members[name], value)]),
  );
}

/** What names a file in the record of a picture, a film or a sound, and in that of its captions. */
const PATHS = new Set(['value', 'lqip', 'chapters', 'captions', 'descriptions', 'src']);
