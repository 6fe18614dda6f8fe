import type { Draft, DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { EFFORT_LEVELS, isPermissionMode } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES } from '#lib/core/calibres.ts';

/** The settings of a composer, as they come from its menus. */
export type ComposerOptions = { [Name in keyof DraftOptions]?: string | null | undefined };

/** What a composer holds. */
export interface ComposerState {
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
