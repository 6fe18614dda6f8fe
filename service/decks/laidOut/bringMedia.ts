import { besideDeck } from '@dovrane/engines/deck/read/references.ts';
import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import type { ToolCall } from '../../area/tool.ts';
import { findArtifactFile, type ArtifactFile } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { mainFileOf } from '../../artifacts/writtenByRun.ts';
import { readContent } from '../../common/contents.ts';
import { keepFile } from '../../common/officeFile.ts';
import { readyPicture } from '../../documents/readyPictures.ts';
import { findFile } from '../../threads/threadFiles.ts';

interface Brought {
  /** It names them where they lie now. */
  slide: Stored;
  files: ArtifactFile[];
  /** For whoever laid it out. */
  wrong: string[];
}

/**
 * Puts the pictures, films and sounds of a slide beside its presentation. Agents name files of the conversation, or what
 * the person has in the library.
 */
export async function bringMedia(
  call: ToolCall,
  artifactId: string,
  slide: Stored,
): Promise<Brought> {
  const named = new Set<string>();
  withAddresses(slide, (address) => {
    named.add(address);
    return address;
  });
  const brought = new Map<string, ArtifactFile>();
  const wrong: string[] = [];
  for (const address of named) {
    const path = besideDeck(address);
    // What lies elsewhere is a link, and a slide that is laid out again has its files already.
    if (!path || findArtifactFile(call.service, artifactId, path)) continue;
    const file = await readyFile(call, address);
    if (file) brought.set(address, file);
    else wrong.push(`there is no file “${address}” in the conversation`);
  }
  const nameOf = (address: string) => brought.get(address)?.path.replace(/^current\//, '');
  return {
    slide: recordIn(withAddresses(slide, (address) => nameOf(address) ?? address)),
    files: [...brought.values()],
    wrong,
  };
}

/** The members that name one. */
const MEDIA = new Set('image src video audio backgroundImage imageSrc pattern'.split(' '));

function withAddresses(value: unknown, change: (address: string) => string): unknown {
  if (Array.isArray(value)) return value.map((one) => withAddresses(one, change));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => {
      if (!MEDIA.has(name)) return [name, withAddresses(one, change)];
      if (typeof one === 'string') return [name, one && change(one)];
      const { value: address, ...about } = recordIn(one);
      return [name, typeof address === 'string' ? { ...about, value: change(address) } : one];
    }),
  );
}

async function readyFile(call: ToolCall, address: string): Promise<ArtifactFile | undefined> {
  const { service, run } = call;
  const found = findFile(service, run, address) ?? inLibrary(call, address);
  const bytes = found && readContent(service, found.sha256);
  if (!bytes) return undefined;
  const ending = /\.(\w+)$/.exec(found.path)?.[1]?.toLowerCase() ?? '';
  if (!mimeOfPath(found.path)?.startsWith('image/'))
    return { ...found, path: placeOf(found, ending) };
  const picture = await readyPicture(bytes);
  if (!picture) return undefined;
  const kept = keepFile(service, picture.bytes);
  return { ...kept, path: placeOf(kept, picture.type) };
}

function inLibrary({ service, run }: ToolCall, id: string): ArtifactFile | undefined {
  const artifact = reachable(service, run.accountId, id)?.artifact;
  return artifact && findArtifactFile(service, artifact.id, mainFileOf(artifact));
}

/** As editors name what people put on slides. */
const placeOf = ({ sha256 }: { sha256: string }, ending: string) =>
  `current/media/${sha256}.${ending}`;
