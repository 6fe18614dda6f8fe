import { fileNameOf } from '../wire/uploadPlace.ts';

/** A name that every system takes for a file, whatever the file was called before. */
export function safeFileName(name: string): string {
  return fileNameOf(name).replace(/[^\p{L}\p{N}._-]+/gu, '_');
}
