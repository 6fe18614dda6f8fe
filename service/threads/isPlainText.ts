import { closeSync, openSync, readSync } from 'node:fs';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { placeOfContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { isPacked } from '../reading/fileReader.ts';
import type { StoredFile } from './threadFiles.ts';

const LOOKED_AT = 8_000;

/** Whether a file is a text as it stands, by its first bytes: names may say anything. */
export function isPlainText(service: Service, { sha256 }: Pick<StoredFile, 'sha256'>): boolean {
  let file: number;
  try {
    file = openSync(placeOfContent(service, sha256), 'r');
  } catch {
    // Somebody took it out of the data folder; whoever reads it says so.
    return false;
  }
  try {
    const bytes = new Uint8Array(LOOKED_AT);
    const beginning = bytes.subarray(0, readSync(file, bytes));
    return !isPacked(beginning) && decodeText(beginning, { cut: true }) !== undefined;
  } finally {
    closeSync(file);
  }
}
