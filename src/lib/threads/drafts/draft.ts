import type { Draft, DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { EFFORT_LEVELS, isPermissionMode } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES } from '#lib/core/calibres.ts';

/** The settings of a composer, as they come from its menus. */
export type ComposerOptions = { [Name in keyof DraftOptions]?: string | null | undefined };

/** A write that a composer knows again when it reads what is stored. */
export interface NamedWrite {
  write?: string | undefined;
}

/** What a composer holds. */
export interface ComposerState extends NamedWrite {
  /** The thread's id, or `startDraftKey` of a project. */
  key: string;
  text: string;
  /** May carry more than an attachment has, such as its preview. */
  attachments: readonly MessageAttachment[];
  options: ComposerOptions;
}

export interface Unsent {
  text: string;
  attachments: readonly MessageAttachment[];
}

export function draftHasContent({ text, attachments }: Unsent): boolean {
  return text.trim() !== '' || attachments.length > 0;
}

/** What a composer holds, as it is stored. */
export function draftOf({ text, attachments, options }: Omit<ComposerState, 'key'>): Draft {
  return { text, attachments: attachments.map(storedAttachment), options: draftOptionsOf(options) };
}

/** The settings that are known; the others count as not chosen. */
export function draftOptionsOf({ calibre, permMode, effort }: ComposerOptions): DraftOptions {
  return {
    calibre: CALIBRES.find((known) => known === calibre) ?? null,
    permMode: isPermissionMode(permMode) ? permMode : null,
    effort: EFFORT_LEVELS.find((known) => known === effort) ?? null,
  };
}

/**
 * Adds words and files to others without losing any: `joinUnsent(stored, typedMeanwhile)`. What one
 * side only began and the other goes on with stands there once.
 */
export function joinUnsent(before: Unsent, added: Partial<Unsent>): Unsent {
  return {
    text: joinTexts(before.text, added.text ?? ''),
    attachments: joinAttachments(before.attachments, added.attachments ?? []),
  };
}

/**
 * Joins two ways in which the same words, `begun`, were gone on with: `stored` elsewhere and `typed`
 * here. Changes in different places both hold; in the same place, what was typed here follows.
 */
export function joinEdits(begun: string, stored: string, typed: string): string {
  if (typed === begun) return stored;
  if (stored === begun) return typed;
  const [theirs, ours] = [editOf(begun, stored), editOf(begun, typed)];
  const [first, second] = theirs.from < ours.from ? [theirs, ours] : [ours, theirs];
  if (first.from < second.from && first.to <= second.from) {
    const between = begun.slice(first.to, second.from);
    const end = begun.slice(second.to);
    const joined = begun.slice(0, first.from) + first.text + between + second.text + end;
    return stored === '' ? joined.trimStart() : joined;
  }
  return joinTexts(stored, ours.from === begun.length ? ours.text.trimStart() : typed);
}

/** The one stretch of whole words that a text has in the place of another one. */
function editOf(before: string, after: string): { from: number; to: number; text: string } {
  const shorter = Math.min(before.length, after.length);
  let from = 0;
  while (from < shorter && before[from] === after[from]) from += 1;
  while (splitsWord(before, from) || splitsWord(after, from)) from -= 1;
  let same = 0;
  while (same < shorter - from && before.at(-1 - same) === after.at(-1 - same)) same += 1;
  while (splitsWord(before, before.length - same) || splitsWord(after, after.length - same)) {
    same -= 1;
  }
  return { from, to: before.length - same, text: after.slice(from, after.length - same) };
}

function splitsWord(text: string, at: number): boolean {
  return /\S/.test(text[at - 1] ?? ' ') && /\S/.test(text[at] ?? ' ');
}

function joinTexts(before: string, added: string): string {
  if (added === '' || `\n\n${before}`.endsWith(`\n\n${added}`)) return before;
  const begun = before.trimEnd();
  return added.startsWith(begun) ? added : `${begun}\n\n${added}`;
}

function joinAttachments(
  before: readonly MessageAttachment[],
  added: readonly MessageAttachment[],
): MessageAttachment[] {
  const known = new Set(before.map(identityOf));
  const fresh = added.filter((attachment) => !known.has(identityOf(attachment)));
  return [...before, ...fresh].map(storedAttachment);
}

/** The same content under the same name is the same file. */
function identityOf({ name, sha256, relPath, path }: MessageAttachment): string {
  return JSON.stringify([name, sha256 ?? relPath ?? path]);
}

function storedAttachment(attachment: MessageAttachment): MessageAttachment {
  const { name, path, sha256, relPath, mimeType, size, artifactId } = attachment;
  return {
    name,
    mimeType,
    size,
    ...(path !== undefined && { path }),
    ...(sha256 !== undefined && { sha256 }),
    ...(relPath !== undefined && { relPath }),
    ...(artifactId !== undefined && { artifactId }),
  };
}
