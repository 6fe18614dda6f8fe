import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { OfficePackage } from '../../office/officePackage.ts';
import { openHistory } from '../../together/history.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { startWriting } from '../writing/startWriting.ts';

const folder = join(import.meta.dirname, '../../office/samples');
/** Files that other programs wrote. */
export const realFiles = readdirSync(folder).filter((name) => name.endsWith('.docx'));
export const realFile = (name: string) => new Uint8Array(readFileSync(join(folder, name)));

/** A document that this person writes in; each edit is a step of its own. */
export function writeIn(bytes: Uint8Array, writer = 'Ada') {
  const document = CrdtEditor.fromDocx(bytes);
  const changes = document.startWriting(startWriting);
  document.setWriter(writer);
  return { document, changes, history: openHistory(changes, 'edit', { pause: -1 }) };
}

/** The XML of the text, or of another part by its relationship. */
export function xmlIn(bytes: Uint8Array, part?: string): string {
  const parts = new OfficePackage(bytes);
  const main = parts.related('officeDocument') ?? '';
  const name = part === undefined ? main : (parts.related(part, main) ?? '');
  return new TextDecoder().decode(parts.bytes(name));
}

export const run = (text: string, look = '') =>
  `<w:r><w:rPr>${look}</w:rPr><w:t xml:space="preserve">${text}</w:t></w:r>`;
export const paragraph = (...runs: string[]) => `<w:p>${runs.join('')}</w:p>`;
