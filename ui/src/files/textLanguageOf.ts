/*
 * Finds the highlighting language from the name alone, first by the whole file name and then by
 * its extension. Both lookups ignore letter case and folders, since the helpers strip the path and
 * lower the case.
 */
import { extensionOf, fileNameOf } from './fileName.ts';

/** The highlighting language of a file, "plain" for text without one, null for any other file. */
export function textLanguageOf(path: string): string | null {
  return FILE_NAMES.get(fileNameOf(path)) ?? EXTENSIONS.get(extensionOf(path)) ?? null;
}

/**
 * These names have no telling extension: ".env" has none at all, and ".env.example" would be
 * looked up as "example". Keys must be in lower case.
 */
const FILE_NAMES = new Map([
  ['dockerfile', 'dockerfile'],
  ['containerfile', 'dockerfile'],
  ['makefile', 'makefile'],
  ['gnumakefile', 'makefile'],
  ['.env', 'ini'],
  ['.env.example', 'ini'],
]);

const LANGUAGES: Readonly<Record<string, readonly string[]>> = {
  python: ['py'],
  typescript: ['ts', 'tsx', 'mts', 'cts'],
  javascript: ['js', 'mjs', 'cjs', 'jsx'],
  rust: ['rs'],
  go: ['go'],
  java: ['java'],
  kotlin: ['kt', 'kts'],
  swift: ['swift'],
  c: ['c', 'h'],
  cpp: ['cpp', 'cc', 'cxx', 'hpp'],
  csharp: ['cs'],
  ruby: ['rb'],
  php: ['php'],
  bash: ['sh', 'bash', 'zsh'],
  powershell: ['ps1'],
  sql: ['sql'],
  css: ['css'],
  scss: ['scss'],
  xml: ['html', 'htm', 'xml', 'svg', 'vue', 'svelte'],
  json: ['json', 'jsonc'],
  yaml: ['yaml', 'yml'],
  ini: ['toml', 'ini'],
  dockerfile: ['dockerfile'],
  makefile: ['makefile', 'mk'],
  r: ['r'],
  lua: ['lua'],
  dart: ['dart'],
  plain: ['txt', 'log', 'csv', 'tsv'],
};

/**
 * Turns the lists round, from language to extensions into extension to language; an extension
 * listed twice would keep the later language.
 */
const EXTENSIONS = new Map(
  Object.entries(LANGUAGES).flatMap(([language, extensions]) =>
    extensions.map((extension) => [extension, language] as const),
  ),
);
