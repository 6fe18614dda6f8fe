import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { CrdtEditor } from '../../engines/document/crdtEditor.ts';
import type { SectionRecord, TableRecord } from '../../engines/document/records.ts';
import { startWriting } from '../../engines/document/writing/startWriting.ts';
import { OfficePackage } from '../../engines/office/officePackage.ts';
import { UnreadableFile } from '../../engines/office/unreadableFile.ts';
import { publicFiles } from './publicFiles.ts';

/** What became of a file in which a word, a cell and a header were changed, a change was recorded and a comment made. */
export interface ChangedFile {
  name: string;
  /** Nothing when an office program shows these changes and no others. */
  fault: string | undefined;
}

/** Writes in all public documents, and compares the pages that LibreOffice makes of them before and after. */
export function changedPages(): ChangedFile[] {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-changed-'));
  for (const state of ['before', 'after']) mkdirSync(join(folder, state));
  try {
    const files = publicFiles().filter(({ name }) => name.endsWith('.docx'));
    const changed = files.flatMap(({ name, bytes }, order) => {
      const after = change(bytes);
      if (!after) return [];
      writeFileSync(join(folder, 'before', `${order}.docx`), bytes);
      writeFileSync(join(folder, 'after', `${order}.docx`), after.bytes);
      return [{ name, order, words: after.words }];
    });
    const run = (program: string, ...options: string[]) =>
      execFileSync(program, options, { cwd: folder, stdio: 'pipe', maxBuffer: 1e9 }).toString();
    for (const state of ['before', 'after']) {
      // In folders of their own, as some pages show the name of their file.
      const names = changed.map(({ order }) => `${state}/${order}.docx`);
      const profile = `-env:UserInstallation=file://${folder}/profile`;
      run('soffice', profile, '--headless', '--convert-to', 'pdf', '--outdir', state, ...names);
    }
    const textOf = (name: string) =>
      existsSync(join(folder, `${name}.pdf`))
        ? run('pdftotext', '-raw', `${name}.pdf`, '-')
        : undefined;
    return changed.flatMap(({ name, order, words }) => {
      const [before, after] = [textOf(`before/${order}`), textOf(`after/${order}`)];
      // Some are locked, or broken on purpose.
      if (before === undefined) return [];
      return [
        { name, fault: after === undefined ? 'does not open' : faultIn(before, after, words) },
      ];
    });
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Words as they were and as they are now. */
type Words = [before: string, after: string][];

/** Two letters of a word change places, so that all lines stay as long as they are. */
const swapped = (word: string) => {
  const at = Array.from(word).findIndex((letter, place) => letter !== word[place + 1]);
  return { at, letters: `${word[at + 1]}${word[at]}` };
};

function change(bytes: Uint8Array): { bytes: Uint8Array; words: Words } | undefined {
  let document;
  try {
    document = CrdtEditor.fromDocx(bytes);
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
  document.startWriting(startWriting);
  const words: Words = [];
  const changeIn = (
    text: string,
    write: (at: number, letters: string) => boolean,
    isRecorded = false,
  ): boolean => {
    // Only plain ones: a program can show others in another way.
    for (const found of text.matchAll(/(?<![\p{L}\p{N}\p{P}])[a-z]{5,12}(?![\p{L}\p{N}\p{P}])/gu)) {
      const [word] = found;
      if (words.some(([, now]) => now === word)) continue;
      const { at, letters } = swapped(word);
      const place = Array.from(text.slice(0, found.index)).length + at;
      if (!write(place, letters)) continue;
      words.push([word, word.slice(0, at) + letters + word.slice(at + (isRecorded ? 0 : 2))]);
      return true;
    }
    return false;
  };
  const one = document;
  const blocks = Array.from({ length: one.blockCount() }, (_, block) => block);
  blocks.some((block) =>
    changeIn(one.paragraphText(block), (at, letters) => {
      const before = one.paragraphText(block);
      one.deleteText(block, at, 2);
      return one.paragraphText(block) !== before && one.insertText(block, at, letters);
    }),
  );
  blocks.some((block) => {
    const { cells = [] }: Partial<TableRecord> = JSON.parse(one.tableGridJson(block) || '{}');
    return cells.some(({ r, ci }) =>
      changeIn(one.cellText(block, r, ci), (at, letters) =>
        one.cellReplaceRange(block, r, ci, at, at + 2, letters),
      ),
    );
  });
  const sections: SectionRecord[] = JSON.parse(one.sectionsJson());
  sections.some((_, section) =>
    [false, true].some((isFooter) =>
      one
        .sectionHeaderFooterText(section, isFooter, 0)
        .split('\n')
        .some((text, paragraph) =>
          changeIn(text, (at, letters) => {
            const byte = Buffer.byteLength(Array.from(text).slice(0, at).join(''));
            return one.editSectionHeaderFooterText(
              section,
              isFooter,
              0,
              paragraph,
              byte,
              2,
              letters,
            );
          }),
        ),
    ),
  );
  const date = '2027-01-01T10:00:00Z';
  one.setWriter('Ada');
  // Letters only come: where some go, LibreOffice writes the numbers of lists in another way.
  const recorded = blocks.find((block) =>
    changeIn(
      one.paragraphText(block),
      (at, letters) => one.trackInsert(block, at, letters, date),
      true,
    ),
  );
  // In content controls it loses the text before a comment.
  const parts = new OfficePackage(bytes);
  const text = new TextDecoder().decode(parts.bytes(parts.related('officeDocument') ?? ''));
  if (recorded !== undefined && !text.includes('<w:sdt>')) {
    one.addComment(recorded, 1000, 'Ada', date, 'No page shows this');
    one.setCommentAnchor(1000, recorded, 1, recorded, 4);
  }
  const after = one.toDocx('');
  one.free();
  return { bytes: after, words };
}

function faultIn(before: string, after: string, words: Words): string | undefined {
  // Pages can show words in capitals, and numbers of notes behind them.
  const [old, now] = [before, after].map((text) => text.toLowerCase().split(/[\s\d]+/));
  if (!old || !now) return undefined;
  if (old.length !== now.length) return `${old.length} words, then ${now.length}`;
  const differing = old.flatMap((word, at) => (word === now[at] ? [] : [[word, now[at] ?? '']]));
  const isMeant = ([one, other]: string[]) =>
    words.some(([was, is]) => one === was && other === is);
  const other = differing.find((pair) => !isMeant(pair));
  if (other) return `“${other[0]}” became “${other[1]}”`;
  const missing = words.find(([was, is]) => !differing.some(([a, b]) => a === was && b === is));
  return missing && `“${missing[0]}” is as it was`;
}
