import { showSlide } from '@dovrane/engines/deck/edit/slides/heldBack.ts';
import type { NewSlide } from '@dovrane/engines/deck/write/newSlide.ts';
import * as v from 'valibot';
import { COMPOSITION_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent, type ToolResult } from '../area/tool.ts';
import { filesOfArtifact, presentationOf, type Artifact } from '../artifacts/artifacts.ts';
import { fileNameOf } from '../artifacts/fileNames.ts';
import { artifactArg, findMainFile, type FoundFile } from '../artifacts/findMainFile.ts';
import { beginDocument, endDocument } from '../artifacts/writtenByRun.ts';
import { UNREADABLE, type Kept } from '../common/officeFile.ts';
import { readyPictures } from '../documents/readyPictures.ts';
import { storeFile } from '../threads/keptFile.ts';
import { takenByWriting } from '../threads/takenFiles.ts';
import { packDeck, packSlides, writeSlides } from './deckFiles.ts';
import type { DeckSeat } from './room/deckSeat.ts';
import { inRoom } from './room/inRoom.ts';
import { slideArgs, slideOf, type SlideArgs } from './slideArgs.ts';

/** How agents write presentations. */
export const deckTools = {
  write_presentation: tool({
    does: 'Writes a presentation beside the conversation, slide by slide, in a design of its own. The person can edit it there and download it as .pptx; change_deck changes it.',
    args: v.object({
      title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
      slides: v.pipe(v.array(slideArgs), v.minLength(1), v.maxLength(60)),
    }),
    changes: 'files',
    act: (call, { title, slides }) => writeDeck(call, title, slides),
  }),

  package_presentation: tool({
    does: 'Makes a .dvp package of a presentation, as a file of the conversation, when the person asks for one.',
    args: v.object({
      artifact: artifactArg('presentation'),
    }),
    changes: 'files',
    readsArtifact: true,
    takes(call, { artifact: id }) {
      const found = findMainFile(call, id, slidesOf);
      return found ? takenByWriting(call, packagePath(found)) : [];
    },
    async act(call, { artifact: id }) {
      const found = findMainFile(call, id, slidesOf);
      if (!found) return { ok: false, output: 'There is no such presentation.' };
      const packed = await packageOf(call, found);
      if (!packed) return { ok: false, output: UNREADABLE };
      const path = packagePath(found);
      return { ok: true, output: path, store: () => storeFile(call, path, packed) };
    },
  }),
};

const DECK_FILES = [DECK_FILE, COMPOSITION_FILE];

/** A deck that people edit, slides that an agent has left before the last one, or a presentation as a file. */
const slidesOf = (artifact: Pick<Artifact, 'metadata'>) =>
  DECK_FILES.find((path) => path === artifact.metadata['primaryFile']) ?? presentationOf(artifact);

async function packageOf(
  { service, stopped }: ActingCall,
  { artifact, lies, path, title }: FoundFile,
): Promise<Kept | undefined> {
  if (!artifact || !DECK_FILES.includes(path)) {
    const packed = await packSlides(stopped, lies, title);
    return packed.ok ? packed.answer : undefined;
  }
  // With what people have written there just now.
  for (const { storeWriting } of service.handedIn) storeWriting?.(service, artifact.id);
  const packed = await packDeck(stopped, lies, filesOfArtifact(service, artifact.id), title);
  return packed.ok ? packed.answer : undefined;
}

const packagePath = ({ title }: FoundFile) => `${fileNameOf(title.replace(/\.pptx$/i, ''))}.dvp`;

const STOPPED = 'It was stopped before the end.';
/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

/**
 * The deck has all its slides from the beginning, and shows them one by one: whoever looks on sees them come, and whoever
 * stops the agent keeps a deck that opens.
 */
async function writeDeck(
  call: ActingCall,
  title: string,
  wanted: readonly SlideArgs[],
): Promise<ToolResult> {
  const { service, run, stepId, stopped, keep } = call;
  const paths = wanted.flatMap(({ picture }) => picture?.file ?? []);
  const pictures = await readyPictures(service, run, paths);
  const slides = wanted.map((slide) => slideOf(slide, pictures));
  const whole = { title, language: OFFICE_LANGUAGES[run.locale], slides };
  const written = await writeSlides(stopped, { folder: service.folder }, whole);
  if (!written.ok) return { ok: false, output: STOPPED };
  const { files, keys } = written.answer;
  const artifact = beginDocument(call, {
    title,
    kind: 'dvp',
    extension: 'dvo',
    mainFile: DECK_FILE,
    files: () => files,
  });
  if (!artifact) return { ok: false, output: STOPPED };
  const made = { artifactId: artifact.id, kind: 'deck', title };
  const showAll = async (seat: DeckSeat): Promise<ToolResult> => {
    for (const [index, key] of keys.entries()) {
      if (index > 0) await letFollow(call, PAUSE_MS);
      if (stopped.aborted || seat.isOver()) return { ok: false, output: STOPPED };
      if (index > 0) showSlide(seat.deck, key, keys[index - 1] ?? '');
      seat.point(index);
      if (!keep(() => told(stepId, artifact, slides, index))) return { ok: false, output: STOPPED };
    }
    return { ok: true, output: '' };
  };
  const shown = await inRoom(call, artifact.id, showAll, { begins: true });
  if (!shown.ok) return { ...shown, made };
  const missing = paths.filter((path) => !pictures.has(path));
  return {
    ok: true,
    output: [
      `“${title}” is written. Its id is ${artifact.id}: read_deck and change_deck work on it, also while the person does.`,
      ...missing.map((path) => `There is no picture “${path}” in the conversation.`),
    ].join('\n'),
    made,
    store: () => endDocument(call, made, { sections: slides.length, more: false }),
  };
}

/** Tells which slide is there, and which one is laid out now. */
function told(
  stepId: string,
  { id: artifactId }: Artifact,
  slides: readonly NewSlide[],
  index: number,
): ToldEvent[] {
  const about = { stepId, artifactId, pageCount: slides.length };
  const page = ({ title }: NewSlide, at: number, more: object): ToldEvent => {
    const unit = { kind: 'slide', index: at, count: slides.length, title };
    return { type: 'artifact.writing.page', payload: { ...about, unit, ...more } };
  };
  const [slide, next] = slides.slice(index);
  return [
    ...(slide ? [page(slide, index, { index, label: slide.title, headings: [slide.title] })] : []),
    ...(next ? [page(next, index + 1, { preview: { kind: 'page' } })] : []),
  ];
}
