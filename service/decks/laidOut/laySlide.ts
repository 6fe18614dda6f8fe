import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { COMPOSITION_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { letFollow } from '../../area/letFollow.ts';
import type { ActingCall, ToldEvent, ToolResult } from '../../area/tool.ts';
import {
  findArtifact,
  findArtifactFile,
  writeArtifactFiles,
  type Artifact,
  type ArtifactFile,
} from '../../artifacts/artifacts.ts';
import { findMainFile, hasChanged, type FoundFile } from '../../artifacts/findMainFile.ts';
import { authorOf, endDocument } from '../../artifacts/writtenByRun.ts';
import { setWriting } from '../../artifacts/writingState.ts';
import { readContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { placeSlides } from '../deckFiles.ts';
import { bringMedia } from './bringMedia.ts';
import { checkSlide } from './checkSlide.ts';
import { readLaidOut, storeLaidOut, type LaidOutFile } from './laidOutFile.ts';
import { becomeDeck } from './placeLeft.ts';
import { tellSlide } from './tellSlide.ts';

export const STOPPED = 'It was stopped before the end.';
const TOO_MUCH = 'The slide could not be laid out. Make it simpler.';
/** About as long as people take to see that something new begins. */
export const PAUSE_MS = 900;

/** Slides that were refused once, by artefact and number: what is still wrong the next time is mended. */
const refused = new WeakMap<Service['database'], Set<string>>();

interface Asked {
  /** Of the artefact. */
  id: string;
  /** From 1. */
  number: number;
  slide: Stored;
}

/** Checks a slide that an agent has laid out, stores it and shows it. The last one makes a deck of them all. */
export async function laySlide(
  call: ActingCall,
  { id, number, slide }: Asked,
): Promise<ToolResult> {
  const { service, stopped } = call;
  const found = findMainFile(call, id, laidOutIn);
  const file = found && readLaidOut(readContent(service, found.lies.sha256));
  if (!found?.artifact || !found.canWrite || !file) {
    const output = 'There is no such presentation. Begin one by design_presentation.';
    return { ok: false, output };
  }
  const { artifact } = found;
  const why = whyNot(service, artifact, file, number);
  if (why) return { ok: false, output: why };

  const before = refused.get(service.database) ?? new Set();
  refused.set(service.database, before);
  const key = `${artifact.id} ${number}`;
  const brought = await bringMedia(call, artifact.id, slide);
  const checked = await checkSlide(stopped, file, brought.slide, before.has(key));
  if (!checked.ok) return { ok: false, output: stopped.aborted ? STOPPED : TOO_MUCH };
  const wrong = [...brought.wrong, ...checked.answer.wrong].map((one) => `- ${one}`);
  if (wrong.length > 0 && !before.has(key)) {
    before.add(key);
    const output = [`Slide ${number} is not shown yet. Mend it:`, ...wrong].join('\n');
    return { ok: false, output };
  }
  if (number > 1) await letFollow(call, PAUSE_MS);
  before.delete(key);
  const next = { ...checked.answer.slide, id: `slide-${number}` };
  return showSlide(
    call,
    { ...found, artifact },
    {
      file: { ...file, slides: file.slides.toSpliced(number - 1, 1, next) },
      about: { index: number - 1, title: next.title || `${number}` },
      files: brought.files,
      mended: wrong,
    },
  );
}

const laidOutIn = ({ metadata }: Pick<Artifact, 'metadata'>) =>
  [DECK_FILE, COMPOSITION_FILE].some((path) => path === metadata['primaryFile'])
    ? COMPOSITION_FILE
    : undefined;

function whyNot(
  service: Service,
  { id }: Artifact,
  { slides, meta: { slideCount } }: LaidOutFile,
  number: number,
): string | undefined {
  if (findArtifactFile(service, id, DECK_FILE)) {
    return 'It is a deck that people edit by now: read_deck and change_deck work on it.';
  }
  if (number > slideCount) return `The presentation has ${slideCount} slides.`;
  return number > slides.length + 1 ? `Slide ${slides.length + 1} comes first.` : undefined;
}

interface Laid {
  /** With the new slide. */
  file: LaidOutFile;
  about: { index: number; title: string };
  /** What lies beside it. */
  files: readonly ArtifactFile[];
  /** What the agent has left wrong. */
  mended: readonly string[];
}

async function showSlide(
  call: ActingCall,
  found: FoundFile & { artifact: Artifact },
  { file, about, files, mended }: Laid,
): Promise<ToolResult> {
  const { service, run, stopped } = call;
  const { artifact } = found;
  const { slideCount } = file.meta;
  const stored = storeLaidOut(service, file);
  const isLast = file.slides.length === slideCount;
  const { folder } = service;
  const placed = isLast ? await placeSlides(stopped, { folder, sha256: stored.sha256 }) : undefined;
  if (stopped.aborted) return { ok: false, output: STOPPED };
  const deck = placed?.ok ? placed.answer : undefined;
  if (isLast && !deck) return { ok: false, output: TOO_MUCH };

  const { id, title } = artifact;
  const made = { artifactId: id, kind: 'deck', title };
  const output = [
    isLast
      ? `“${title}” is written. Its id is ${id}: read_deck and change_deck work on it, also while the person does.`
      : `Slide ${about.index + 1} of ${slideCount} is there.`,
    ...(mended.length > 0 ? ['This was left out, or made smaller:', ...mended] : []),
    ...(deck?.warnings ?? []).map((one) => `- ${one}`),
  ].join('\n');
  const store = (): readonly ToldEvent[] => {
    const all = [stored, ...files, ...(deck?.files ?? [])];
    writeArtifactFiles(service, id, all, authorOf(run));
    takeUp(call, id);
    const page = tellSlide(call, artifact, file, about);
    if (!isLast) return [page];
    becomeDeck(service, id);
    return [page, ...endDocument(call, made, { sections: slideCount, more: false })];
  };
  const isOvertaken = () => hasChanged(call, found);
  return { ok: true, output, isOvertaken, store, ...(isLast && { made }) };
}

/** Slides that another run has left are written by this one now. */
function takeUp({ service, run }: ActingCall, id: string): void {
  const artifact = findArtifact(service, id);
  if (!artifact || artifact.writingRunId === run.id) return;
  const { id: writingRunId, threadId: writingThreadId } = run;
  setWriting(service, artifact, { writing: 'building', writingThreadId, writingRunId });
}
