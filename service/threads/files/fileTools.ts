import * as v from 'valibot';
import { tool, type ToolCall, type ToolResult } from '../../area/tool.ts';
import { mimeTypeOf } from '../../common/mimeTypes.ts';
import { findFile, listFiles, moveFile, readText, removeFile, writeFile } from '../threadFiles.ts';
import { unifiedDiff } from './unifiedDiff.ts';

const path = v.string();

/** What agents do with the files of their thread. */
export const fileTools = {
  read: tool(v.object({ path }), ({ service, run }, { path }) => {
    const text = readText(service, run, path);
    if (text === undefined) return missing(path);
    const lines = countLines(text);
    return { ok: true, output: text, facts: { lines, range: [1, lines] } };
  }),

  write: tool(v.object({ path, text: v.string() }), (call, { path, text }) => {
    const before = readText(call.service, call.run, path);
    const diff = before === undefined ? {} : { gitDiff: unifiedDiff(before, text).hunks };
    const facts = { lines: countLines(text) };
    return { ok: true, output: `Wrote ${path}.`, facts, ...diff, ...keep(call, path, text) };
  }),

  append: tool(v.object({ path, text: v.string() }), (call, { path, text }) => {
    const before = readText(call.service, call.run, path);
    if (before === undefined) return missing(path);
    const facts = { lines: countLines(text) };
    const output = `Added to ${path}.`;
    return { ok: true, output, facts, ...keep(call, path, before + text) };
  }),

  edit: tool(
    v.object({ path, edits: v.array(v.object({ find: v.string(), replace: v.string() })) }),
    (call, { path, edits }) => {
      const before = readText(call.service, call.run, path);
      if (before === undefined) return missing(path);
      let text = before;
      for (const { find, replace } of edits) {
        const parts = text.split(find);
        if (parts.length !== 2) {
          const output = `“${find}” stands ${parts.length - 1} times in ${path}, not once.`;
          return { ok: false, output };
        }
        text = parts.join(replace);
      }
      const { hunks: gitDiff, added, removed } = unifiedDiff(before, text);
      const facts = { added, removed };
      return { ok: true, output: `Changed ${path}.`, facts, gitDiff, ...keep(call, path, text) };
    },
  ),

  move_file: tool(v.object({ src: path, dest: path }), ({ service, run }, { src, dest }) => {
    if (!findFile(service, run, src)) return missing(src);
    if (findFile(service, run, dest)) return { ok: false, output: `${dest} is there already.` };
    moveFile(service, run, src, dest);
    return { ok: true, output: `Moved ${src} to ${dest}.` };
  }),

  delete_file: tool(v.object({ path }), ({ service, run }, { path }) => {
    if (!findFile(service, run, path)) return missing(path);
    removeFile(service, run, path);
    return { ok: true, output: `Deleted ${path}.` };
  }),

  LS: tool(v.object({ path }), ({ service, run }, { path }) => {
    const folder = path.replace(/^\/+|\/+$/g, '');
    const inside = folder === '' ? '' : `${folder}/`;
    const names = listFiles(service, run)
      .filter((file) => file.path.startsWith(inside))
      .map((file) => file.path.slice(inside.length).split('/'));
    const lines = names.map(
      ([name, ...rest]) => `${rest.length > 0 ? '[dir]' : '[file]'}  ${name}`,
    );
    const listed = [...new Set(lines)];
    return { ok: true, output: listed.join('\n'), facts: { total: listed.length } };
  }),

  Glob: tool(v.object({ pattern: v.string() }), ({ service, run }, { pattern }) => {
    const wanted = new RegExp(`^${pattern.replace(/\*\*\/|\*|[.+?^$()[\]{}|\\]/g, globPart)}$`);
    const found = listFiles(service, run).flatMap(({ path }) => (wanted.test(path) ? path : []));
    return { ok: true, output: found.join('\n'), facts: { total: found.length } };
  }),

  Grep: tool(v.object({ keywords: v.string() }), ({ service, run }, { keywords }) => {
    const wanted = keywords.toLowerCase();
    const hits = listFiles(service, run).flatMap(({ path }) =>
      (readText(service, run, path) ?? '').split('\n').flatMap((text, index) => {
        const line = index + 1;
        return text.toLowerCase().includes(wanted) ? { path, line, text } : [];
      }),
    );
    const blocks = hits.map(
      ({ path, line, text }) => `── ${path} (line ~${line}) ──\n>>> ${line}: ${text}`,
    );
    const files = new Set(hits.map(({ path }) => path)).size;
    const output = [`Found ${hits.length} matches in ${files} files.`, ...blocks].join('\n');
    return { ok: true, output, facts: { matches: hits.length, files } };
  }),
};

/** Stores a file, and tells pages that the thread has it. */
function keep({ service, run }: ToolCall, path: string, text: string) {
  const { sha256, size: sizeBytes } = writeFile(service, run, path, text);
  const files = [{ relPath: path, sha256, sizeBytes, mimeType: mimeTypeOf(path) }];
  const payload = { files, skipped: { ignored: 0, tooLarge: 0 } };
  return { tells: [{ type: 'sandbox.files_pushed' as const, payload }] };
}

function missing(path: string): ToolResult {
  return { ok: false, output: `There is no file ${path}.` };
}

function countLines(text: string): number {
  return text === '' ? 0 : text.replace(/\n$/, '').split('\n').length;
}

function globPart(part: string): string {
  if (part === '**/') return '(?:.+/)?';
  return part === '*' ? '[^/]*' : `\\${part}`;
}
