import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** An entry of the menu that opens at the paperclip of a composer. */
export interface AttachEntry {
  labelKey: PlainTextKey;
  icon: IconSource;
  /** Asks the person what to attach, and hands it to the composer. */
  run(composer: AttachingComposer): unknown;
}

/** The composer at which the menu was opened. */
export interface AttachingComposer {
  /** Null at the start of a conversation. */
  threadId: string | null;
  takeFiles(files: readonly File[]): void;
  /** Takes a document of the library: a copy of it, or at the start what the conversation is about. */
  takeDocument(artifactId: string): unknown;
}
