import { readFlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';
import { recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { readInline, textOf } from '@dovrane/engines/lessons/markup/inline.ts';
import { DEFAULT_LOCALE, normalizeLocale } from '@dovrane/ui/languages/locale.ts';
import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { ActingCall } from '../area/tool.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import { keepContent } from '../common/contents.ts';

/** What learners hear of a section, and the files that it takes. */
export interface Narration {
  narration: object;
  files: readonly ArtifactFile[];
}

/** What can be read aloud of a section, sentence by sentence; nothing where only its title can. */
export function sentencesIn(
  { title, blocks }: { title: string; blocks: readonly unknown[] },
  language: string,
): string[] {
  const sentences = blocks.flatMap(wordsIn).flatMap((words) => sentencesOf(words, language));
  return sentences.length > 0 ? [...sentencesOf(title, language), ...sentences] : [];
}

/** Reads sentences aloud, with captions that follow; undefined where nobody can. */
export async function narrate(
  { service, stopped }: ActingCall,
  sentences: readonly string[],
  language: string,
): Promise<Narration | undefined> {
  const [reads] = service.handedIn.flatMap(({ readsAloud }) => readsAloud ?? []);
  const read = await reads?.(sentences, normalizeLocale(language) ?? DEFAULT_LOCALE, stopped);
  if (!read) return undefined;
  const kept = (bytes: Uint8Array, ending: string): ArtifactFile => {
    const sha256 = keepContent(service, bytes);
    // A section that is written anew gets other files, and older versions keep theirs.
    const path = `${LESSON_FOLDER}media/narration-${sha256.slice(0, 12)}.${ending}`;
    return { path, sha256, size: bytes.length };
  };
  const sound = kept(read.sound, 'wav');
  const captions = kept(Buffer.from(captionsOf(sentences, read.seconds)), 'vtt');
  const within = ({ path }: ArtifactFile) => path.slice(LESSON_FOLDER.length);
  const track = { kind: 'captions', src: within(captions), srclang: language, default: true };
  return {
    narration: { mode: 'asset', value: within(sound), captions: [track] },
    files: [sound, captions],
  };
}

/** What is there to be read in order. Questions, tables and pictures speak to the eye. */
const READ: Readonly<Record<string, readonly string[]>> = {
  heading: ['text', 'subtitle'],
  paragraph: ['text'],
  two_column: ['left', 'right'],
  statement: ['text'],
  quote: ['text', 'author'],
  note: ['title', 'text'],
  callout: ['title', 'body'],
  list: ['items'],
  image_text: ['title', 'text'],
  process: ['steps'],
  timeline: ['events'],
};
const IN_ITEMS = ['date', 'title', 'text', 'description'];

function wordsIn(stored: unknown): string[] {
  const { type, props } = readFlowBlock(stored);
  return (READ[type] ?? []).flatMap((name) =>
    [props[name] ?? []].flat().flatMap((one: unknown) => {
      const item = recordIn(one);
      return typeof one === 'string' ? one : IN_ITEMS.map((member) => textIn(item[member]));
    }),
  );
}

/** "z. B." ends no sentence, and neither does "Dr.". */
const GOES_ON = /(?:^|[\s.])\p{L}{1,3}\.\s*$/u;

export function sentencesOf(words: string, language: string): string[] {
  const said = textOf(readInline(words)).replaceAll(/\s*\[\d+(?:,\s*\d+)*\]/g, '');
  const sentences: string[] = [];
  for (const { segment } of segmenterFor(language).segment(said)) {
    const last = sentences.at(-1);
    if (last !== undefined && GOES_ON.test(last)) sentences[sentences.length - 1] = last + segment;
    else sentences.push(segment);
  }
  return sentences.map((one) => one.trim()).filter((one) => /[\p{L}\p{N}]/u.test(one));
}

function segmenterFor(language: string): Intl.Segmenter {
  const [known] = Intl.Segmenter.supportedLocalesOf(language.replaceAll('_', '-'));
  return new Intl.Segmenter(known, { granularity: 'sentence' });
}

function captionsOf(sentences: readonly string[], seconds: readonly number[]): string {
  let end = 0;
  const cues = sentences.map((sentence, at) => {
    const start = end;
    end += seconds[at] ?? 0;
    return `${stamp(start)} --> ${stamp(end)}\n${sentence.replaceAll(/\s*\n\s*/g, ' ')}`;
  });
  return `WEBVTT\n\n${cues.join('\n\n')}\n`;
}

/** "00:01:02.500". */
const stamp = (seconds: number) => new Date(seconds * 1000).toISOString().slice(11, 23);
