import { fileKindOf } from '@dovrane/ui/files/fileKindOf.ts';
import type { Mentions } from '../../attachments/mentionedFiles.ts';
import { markPaths } from '../stream/markPaths.ts';

/** Blocks of code, where links lead, and web addresses: nothing in them is a mention. */
const ELSEWHERE = /```[\s\S]*?(?:```|$)|\]\([^)\n]*\)|\b[a-z][a-z\d+.-]{0,30}:\/\/\S+/gi;
/** "./notes.md" is the same file as "notes.md". */
const HERE = /(?<![\p{L}\d_./\\-])\.\//gu;
const CODE = /`([^`\n]{1,300})`/g;
const NAME =
  /(?<![\p{L}\d_./\\@-])[\p{L}\d_][\p{L}\d_.+-]{0,200}\.[a-z]\w{0,7}(?![\p{L}\d_/\\(-])/giu;

/** The files that an answer names, each once. */
export function mentionsIn(text: string): Mentions {
  const free = text.replace(ELSEWHERE, ' ').replace(HERE, '');
  const inCode = [...free.matchAll(CODE)].flatMap(([, code]) => code?.trim() ?? []);
  const inWords = free.replace(CODE, ' ').match(NAME) ?? [];
  const names = [...inCode, ...inWords].filter(isFileName);
  // Only code shows where a path with spaces begins.
  const spaced = names.filter((name) => name.includes('/') && name.includes(' '));
  return {
    paths: [...new Set([...markPaths(free).paths, ...spaced])],
    named: [...new Set(names.filter((name) => !/[/\\]/.test(name)))],
  };
}

/** "Node.js" is one too; the service knows better. */
function isFileName(name: string): boolean {
  return /[^.]\.[a-z]\w{0,7}$/i.test(name) && fileKindOf({ name }) !== 'unknown';
}
