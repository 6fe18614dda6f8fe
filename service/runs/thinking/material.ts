import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { Designation } from '#lib/bridge/wire/designation.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import { kindOf } from '../../artifacts/kinds.ts';
import type { Service } from '../../common/service.ts';
import { isPlainText } from '../../threads/isPlainText.ts';
import { findFile, listFiles, readText, type Workspace } from '../../threads/threadFiles.ts';
import { beginningOf } from './fitWindow.ts';

/**
 * Marks what people and agents did not write to the model itself, so that it takes no orders from
 * there. The mark belongs to the conversation: a text from elsewhere cannot close it.
 */
export function asMaterial({ threadId }: Workspace, from: string, text: string): string {
  const mark = materialMark(threadId);
  return `<${mark} from=${JSON.stringify(from)}>\n${text}\n</${mark}>`;
}

export function materialMark(threadId: string): string {
  return `material-${threadId.replace(/\W/g, '').slice(0, 8)}`;
}

/**
 * Cuts the material in a person's words, so that all of it takes no more than so many letters. Of each piece the
 * beginning stays; it lies in a file, where the rest can be read.
 */
export function withLessMaterial({ threadId }: Workspace, words: string, most: number): string {
  const mark = materialMark(threadId);
  const pieces = words.split(new RegExp(`(<${mark} from=.*>\n|\n</${mark}>)`));
  // Every fourth part stands between two marks.
  const isMaterial = (index: number) => index % 4 === 2;
  const sizes = pieces.flatMap((piece, index) => (isMaterial(index) ? piece.length : []));
  const all = sizes.reduce((sum, size) => sum + size, 0);
  if (all <= most) return words;
  return pieces
    .map((piece, index) =>
      isMaterial(index) ? beginningOf(piece, (piece.length / all) * most) : piece,
    )
    .join('');
}

/** What comes along with a person's words. */
export interface Brought {
  attachments?: readonly MessageAttachment[] | undefined;
  /** What stands around the words, such as the slide that the person looks at. */
  ambient?: string | undefined;
  designation?: Designation | undefined;
  /** What stands beside the conversation. */
  artifact?: Artifact | undefined;
}

/** The words of a person as the model reads them, with everything that they bring. */
export function withBrought(
  service: Service,
  place: Workspace,
  words: string,
  { attachments = [], ambient, designation, artifact }: Brought,
): string {
  return [
    ...attachments.map((file) => attachedText(service, place, file)),
    ...(ambient ? [asMaterial(place, 'what the person works on', ambient)] : []),
    ...(designation ? [designatedText(place, designation)] : []),
    ...(artifact ? [openedText(service, place, artifact)] : []),
    words,
  ]
    .filter((part) => part !== '')
    .join('\n\n');
}

/** A short file is read right away. */
const LONGEST_ATTACHED = 12_000;

function attachedText(service: Service, place: Workspace, attached: MessageAttachment): string {
  const { name, relPath = name, sha256, mimeType, size } = attached;
  const file =
    findFile(service, place, relPath) ??
    listFiles(service, place).find((one) => sha256 !== undefined && one.sha256 === sha256);
  const about = `The person has attached “${name}” (${mimeType}, ${size} bytes)`;
  if (!file) return `${about}. You cannot open it: say so if it matters.`;
  const isShort = file.size <= LONGEST_ATTACHED && isPlainText(service, file);
  const text = isShort ? readText(service, place, file.path) : undefined;
  if (text === undefined || /[\0\ufffd]/.test(text))
    return `${about}. It is the file ${file.path}.`;
  return `${about}:\n${asMaterial(place, file.path, text)}`;
}

function openedText(service: Service, place: Workspace, artifact: Artifact): string {
  const { id, kind, title } = artifact;
  const about = asMaterial(place, 'what the person has open', `${kind} “${title}”, id ${id}`);
  const { read, change } = kindOf(service, artifact)?.forAgents ?? {};
  return read
    ? `${about}\nWhat they want changed is meant there: use ${read} and ${change}, and write no second one.`
    : about;
}

function designatedText(place: Workspace, { page, elements }: Designation): string {
  const lines = elements.map(({ tag, locator, source, said }) =>
    [`- <${tag}> at ${locator}`, source && `from ${source}`, said && `the person says: ${said}`]
      .filter(Boolean)
      .join('; '),
  );
  return asMaterial(place, `elements that the person points at on ${page}`, lines.join('\n'));
}
