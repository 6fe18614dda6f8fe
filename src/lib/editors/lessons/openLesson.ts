import { barePath } from '@dovrane/engines/lessons/flow/files.ts';
import { lessonInEntry, readLesson, type Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { openDvPackage } from '@dovrane/engines/office/openDvPackage.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import { fileUrlOf } from '#lib/bridge/files/fileOperations.ts';
import { libraryAssetUrl, splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import { isSafeRelativePath } from '#lib/bridge/wire/assetPaths.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { ViewedFile } from '#lib/loading/viewers/viewers.svelte.ts';
import { addressesOfFiles } from './addressesOfFiles.ts';

export interface OpenedLesson {
  ok: true;
  lesson: Lesson;
  /** Where a file lies that the lesson names; "" when it came without. */
  fileAddress(path: string): string;
  /** Lets go of what is held for it. */
  close(): void;
}

/** `error` is a sentence for the person. */
export type LessonAnswer = OpenedLesson | { ok: false; error: string };

type Place = Pick<ViewedFile, 'path' | 'threadId'>;

/** Reads a lesson of a conversation or of the library, there also an older version. */
export async function openLesson(
  { path, threadId }: Place,
  version: number | null = null,
): Promise<LessonAnswer> {
  try {
    const { artifactId, relPath } = splitArtifactLocator(path) ?? {};
    if (artifactId && !relPath) return await openArtifact(path, artifactId, version);
    const address = artifactId
      ? libraryAssetUrl(artifactId, relPath ?? '', version)
      : fileUrlOf(path, threadId);
    const answer = await fetch(address);
    if (!answer.ok) return refused(t('flowViewer.missing'));
    return await openLessonFile(new Uint8Array(await answer.arrayBuffer()));
  } catch (failure) {
    return refused(failureMessage(failure));
  }
}

/** Reads a package. */
export async function openLessonFile(bytes: Uint8Array): Promise<LessonAnswer> {
  try {
    const { manifest, entry, readAsset } = openDvPackage(bytes);
    if (manifest.kind !== KIND) return ofAnotherKind(manifest.kind);
    const { addressOf, close } = addressesOfFiles(readAsset);
    return lessonIn(jsonIn(new TextDecoder().decode(entry)), {
      id: await digestOf(entry),
      entry: manifest.entry,
      addressOf,
      close,
    });
  } catch (failure) {
    return refused(failureMessage(failure));
  }
}

const KIND = 'learning_flow';

async function openArtifact(
  path: string,
  artifactId: ArtifactId,
  version: number | null,
): Promise<LessonAnswer> {
  if (!hasBridge()) return { ok: false, error: t('flowViewer.bridgeUnavailable') };
  const opened = await getBridge().invoke('dvp:open', { path, version });
  if (!opened.ok) return refused(opened.error);
  const { sessionId } = opened;
  const close = () => {
    // Only the desktop shell holds a package open.
    if (isChannelAvailable('dvp:close')) void getBridge().invoke('dvp:close', { sessionId });
  };
  const { kind, entry }: { kind?: unknown; entry?: unknown } = Object(opened.manifest);
  if (kind !== KIND) {
    close();
    return ofAnotherKind(String(kind));
  }
  return lessonIn(opened.entry, {
    id: bareArtifactId(artifactId),
    entry: String(entry),
    addressOf: (file) => libraryAssetUrl(artifactId, file, version),
    close,
  });
}

interface Held {
  /** For a lesson that names none: what learners leave is kept by it. */
  id: string;
  /** The path of the lesson's own file; the paths that it names begin in the same folder. */
  entry: string;
  addressOf(file: string): string;
  close(): void;
}

function lessonIn(stored: unknown, { id, entry, addressOf, close }: Held): LessonAnswer {
  const lesson = readLesson(lessonInEntry(stored));
  if (!lesson?.sections.length) {
    close();
    return refused(t('flowViewer.noSections'));
  }
  const folder = entry.slice(0, entry.lastIndexOf('/') + 1);
  return {
    ok: true,
    lesson: { ...lesson, id: lesson.id || id },
    fileAddress(path) {
      const file = folder + barePath(path);
      // It is somebody else's lesson that names it.
      return isSafeRelativePath(file) ? addressOf(file) : '';
    },
    close,
  };
}

const refused = (error: string): LessonAnswer => ({
  ok: false,
  error: t('flowViewer.openFailed', { error }),
});

const ofAnotherKind = (kind: string): LessonAnswer => ({
  ok: false,
  error: t('flowViewer.notAFlow', { kind }),
});

async function digestOf(bytes: Uint8Array): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new Uint8Array(bytes));
  return [...new Uint8Array(digest)].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}
