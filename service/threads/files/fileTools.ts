import * as v from 'valibot';
import { tool, type ToolCall, type ToolResult } from '../../area/tool.ts';
import { iso } from '../../common/clock.ts';
import {
  findFile,
  isFilePath,
  listFiles,
  moveFile,
  readText,
  type StoredFile,
} from '../threadFiles.ts';
import { deleteFile, keptUntil } from '../deletedFiles.ts';
import { filePath } from '../filePath.ts';
import { storeFile } from '../keptFile.ts';
import { matchesGlob } from './matchesGlob.ts';
import { readFile } from './readFile.ts';
import { searchFiles } from './searchFiles.ts';
import { takenByDeletion, takenByWriting } from '../takenFiles.ts';
import { unifiedDiff } from '../../common/unifiedDiff.ts';

const path = filePath;
/** The tools that every model has from the beginning stand side by side: two of them show what a path looks like. */
const firstPath = v.pipe(filePath, v.description('Such as “notes/plan.md”'));
const folder = v.pipe(v.string(), v.description('A folder; "/" for all files'));
const scope = v.optional(folder, '/');
const text = v.string();

/** What agents do with the files of their thread. */
export const fileTools = {
  read: tool({
    does: 'Reads a file: a text, PDF, Word file, workbook or presentation.',
    args: v.object({
      path: firstPath,
      range: v.optional(
        v.pipe(
          v.array(v.pipe(v.number(), v.integer(), v.minValue(1))),
          v.length(2),
          v.description('The first and the last line, to read a part of a long file'),
        ),
      ),
      part: v.optional(
        v.pipe(v.string(), v.description('Or a page, slide or sheet: “12”, “Costs”')),
      ),
    }),
    act: (call, { path, ...wanted }) => readFile(call, path, wanted),
  }),

  write: tool({
    does: 'Writes a whole text file. It makes the file, or replaces what stands in it.',
    args: v.object({ path: firstPath, text }),
    ownWords: true,
    changes: 'files',
    takes: (call, { path, text }) => takenByWriting(call, path, text),
    act(call, { path, text }) {
      const { service, run } = call;
      const isShort = !isTooLong(findFile(service, run, path));
      const before = (isShort && readText(service, run, path)) || '';
      const { hunks: gitDiff } = unifiedDiff(before, text);
      const facts = { lines: countLines(text) };
      return keep(call, path, text, { output: `Wrote ${path}.`, facts, gitDiff });
    },
  }),

  append: tool({
    does: 'Adds text at the end of a file that exists.',
    args: v.object({ path, text }),
    ownWords: true,
    changes: 'files',
    act(call, { path, text }) {
      if (isTooLong(findFile(call.service, call.run, path))) return tooLong(path);
      const before = readText(call.service, call.run, path);
      if (before === undefined) return missing(path);
      const facts = { lines: countLines(text) };
      return keep(call, path, before + text, { output: `Added to ${path}.`, facts });
    },
  }),

  edit: tool({
    does: 'Replaces passages of a text file. Read the file first.',
    args: v.object({
      path,
      edits: v.array(
        v.object({
          find: v.pipe(
            v.string(),
            v.minLength(1),
            v.description('The passage, word for word; it stands in the file exactly once'),
          ),
          replace: v.string(),
        }),
      ),
    }),
    changes: 'files',
    takes(call, { path, edits }) {
      const edited = editFile(call, path, edits);
      return edited.ok ? takenByWriting(call, path, edited.text) : [];
    },
    act(call, { path, edits }) {
      const edited = editFile(call, path, edits);
      if (!edited.ok) return edited;
      const { before, text } = edited;
      const { hunks: gitDiff, added, removed } = unifiedDiff(before, text);
      const facts = { added, removed };
      return keep(call, path, text, { output: `Changed ${path}.`, facts, gitDiff });
    },
  }),

  move_file: tool({
    does: 'Moves a file, or gives it another name.',
    args: v.object({ src: path, dest: path }),
    changes: 'files',
    act({ service, run }, { src, dest }) {
      if (!findFile(service, run, src)) return missing(src);
      if (findFile(service, run, dest)) return { ok: false, output: `${dest} is there already.` };
      if (!isFilePath(dest)) return impossible(dest);
      return {
        ok: true,
        output: `Moved ${src} to ${dest}.`,
        store() {
          moveFile(service, run, src, dest);
          return [];
        },
      };
    },
  }),

  delete_file: tool({
    does: 'Deletes a file. The person can bring it back for 30 days.',
    args: v.object({ path }),
    changes: 'files',
    takes: (call, { path }) => takenByDeletion(call, path),
    act(call, { path }) {
      const { service, run, stepId } = call;
      if (!findFile(service, run, path)) return missing(path);
      const notOwn = takenByDeletion(call, path).length > 0;
      return {
        ok: true,
        output: `Deleted ${path}.`,
        facts: { keptUntil: iso(keptUntil(service)), ...(notOwn && { notOwn }) },
        store() {
          deleteFile(service, run, path, stepId);
          return [];
        },
      };
    },
  }),

  LS: tool({
    does: 'Lists what is in a folder.',
    args: v.object({ path: folder }),
    act({ service, run }, { path }) {
      const inside = folderPath(path);
      const names = listFiles(service, run)
        .filter((file) => file.path.startsWith(inside))
        .map((file) => file.path.slice(inside.length).split('/'));
      const lines = names.map(
        ([name, ...rest]) => `${rest.length > 0 ? '[dir]' : '[file]'}  ${name}`,
      );
      const listed = [...new Set(lines)];
      return { ok: true, output: listed.join('\n'), facts: { total: listed.length } };
    },
  }),

  Glob: tool({
    does: 'Finds files by their path: "**/*.md" finds all Markdown files.',
    args: v.object({ pattern: v.string(), scope }),
    act({ service, run }, { pattern, scope }) {
      const inside = folderPath(scope);
      const found = listFiles(service, run).flatMap(({ path }) =>
        path.startsWith(inside) && matchesGlob(path.slice(inside.length), pattern) ? path : [],
      );
      return { ok: true, output: found.join('\n'), facts: { total: found.length } };
    },
  }),

  Grep: tool({
    does: 'Finds the lines in which some words stand, in all files of a folder.',
    args: v.object({ keywords: v.pipe(v.string(), v.minLength(1)), scope }),
    act(call, { keywords, scope }) {
      const inside = folderPath(scope);
      const files = listFiles(call.service, call.run);
      const searched = files.filter(({ path }) => path.startsWith(inside) || path === scope.trim());
      return searchFiles(call, searched, keywords);
    },
  }),
};

interface Edit {
  find: string;
  replace: string;
}

/** The text of a file before and after it is edited, or why it cannot be. */
function editFile({ service, run }: ToolCall, path: string, edits: readonly Edit[]) {
  if (isTooLong(findFile(service, run, path))) return tooLong(path);
  const before = readText(service, run, path);
  if (before === undefined) return missing(path);
  let text = before;
  for (const { find, replace } of edits) {
    const parts = text.split(find);
    if (parts.length !== 2) {
      return failed(`“${find}” stands ${parts.length - 1} times in ${path}, not once.`);
    }
    text = parts.join(replace);
  }
  return { ok: true as const, before, text };
}

/** A file with its new text; pages hear that the thread has it. */
function keep(
  call: ToolCall,
  path: string,
  text: string,
  result: { output: string; facts: Record<string, unknown>; gitDiff?: string },
): ToolResult {
  if (!isFilePath(path)) return impossible(path);
  return { ok: true, ...result, store: () => storeFile(call, path, text) };
}

/** While such a file is read, nobody else gets an answer. */
function isTooLong(file: StoredFile | undefined): boolean {
  return file !== undefined && file.size > 5_000_000;
}

const failed = (output: string) => ({ ok: false as const, output });
const tooLong = (path: string) => failed(`${path} is too large to be changed as a text.`);
const missing = (path: string) => failed(`There is no file ${path}.`);
const impossible = (path: string) => failed(`No file can be called “${path}”.`);

function countLines(text: string): number {
  return text === '' ? 0 : text.replace(/\n$/, '').split('\n').length;
}

/** What the paths of files in a folder begin with. */
function folderPath(folder: string): string {
  const names = folder.trim().split('/');
  return names.flatMap((name) => (name === '' || name === '.' ? [] : `${name}/`)).join('');
}
