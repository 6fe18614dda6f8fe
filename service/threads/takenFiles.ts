import { decodeText } from '#lib/core/files/decodeText.ts';
import type { Taken, ToolCall } from '../area/tool.ts';
import { readContent } from '../common/contents.ts';
import { findFile } from './threadFiles.ts';
import { writeBefore } from './files/fileWrites.ts';

/** Whether a run alone has made a file. */
export function isOwnFile({ service, run }: Pick<ToolCall, 'service' | 'run'>, path: string) {
  return findFile(service, run, path) !== undefined && !writeBefore(service, run, path);
}

/** What is taken from the person when an agent deletes a file. */
export function takenByDeletion({ service, run }: ToolCall, path: string): Taken[] {
  const isTaken = findFile(service, run, path) && writeBefore(service, run, path);
  return isTaken ? [{ name: path, how: 'delete' }] : [];
}

/**
 * The same when it writes there: a text of which enough remains is only changed, and people look back at what it was.
 * What agents alone have made they may make anew.
 */
export function takenByWriting({ service, run }: ToolCall, path: string, text?: string): Taken[] {
  const before = findFile(service, run, path) && writeBefore(service, run, path);
  if (!before?.isPersons || before.size === 0) return [];
  return text !== undefined && remains(before.size, text, () => readContent(service, before.sha256))
    ? []
    : [{ name: path, how: 'overwrite' }];
}

/** So much of a text has to be there still, whatever else has become of it. */
const ENOUGH = 1 / 4;
/** Nobody waits until the words of a longer text are counted. */
const LONGEST = 300_000;

function remains(size: number, text: string, read: () => Uint8Array | undefined): boolean {
  if (Math.max(size, text.length) > LONGEST) return text.length >= size * ENOUGH;
  const bytes = read();
  const before = wordsOf((bytes && decodeText(bytes)?.text) ?? '');
  const left = new Map<string, number>();
  for (const word of wordsOf(text)) left.set(word, (left.get(word) ?? 0) + 1);
  const kept = before.filter((word) => {
    const count = left.get(word) ?? 0;
    left.set(word, count - 1);
    return count > 0;
  });
  return kept.length >= before.length * ENOUGH;
}

const wordsOf = (text: string): string[] => text.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
