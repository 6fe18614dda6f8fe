import type { LanguageFn } from 'highlight.js';

/** The languages that code is coloured in, each fetched with the first text in it. */
const loaders: Readonly<Record<string, () => Promise<{ default: LanguageFn }>>> = {
  bash: () => import('highlight.js/lib/languages/bash'),
  c: () => import('highlight.js/lib/languages/c'),
  cpp: () => import('highlight.js/lib/languages/cpp'),
  csharp: () => import('highlight.js/lib/languages/csharp'),
  css: () => import('highlight.js/lib/languages/css'),
  dart: () => import('highlight.js/lib/languages/dart'),
  dockerfile: () => import('highlight.js/lib/languages/dockerfile'),
  go: () => import('highlight.js/lib/languages/go'),
  ini: () => import('highlight.js/lib/languages/ini'),
  java: () => import('highlight.js/lib/languages/java'),
  javascript: () => import('highlight.js/lib/languages/javascript'),
  json: () => import('highlight.js/lib/languages/json'),
  kotlin: () => import('highlight.js/lib/languages/kotlin'),
  lua: () => import('highlight.js/lib/languages/lua'),
  makefile: () => import('highlight.js/lib/languages/makefile'),
  markdown: () => import('highlight.js/lib/languages/markdown'),
  php: () => import('highlight.js/lib/languages/php'),
  powershell: () => import('highlight.js/lib/languages/powershell'),
  python: () => import('highlight.js/lib/languages/python'),
  r: () => import('highlight.js/lib/languages/r'),
  ruby: () => import('highlight.js/lib/languages/ruby'),
  rust: () => import('highlight.js/lib/languages/rust'),
  scss: () => import('highlight.js/lib/languages/scss'),
  sql: () => import('highlight.js/lib/languages/sql'),
  swift: () => import('highlight.js/lib/languages/swift'),
  typescript: () => import('highlight.js/lib/languages/typescript'),
  xml: () => import('highlight.js/lib/languages/xml'),
  yaml: () => import('highlight.js/lib/languages/yaml'),
};

/** For blocks of code that name no language that is known here. */
const DEFAULT_CODE_LANGUAGES = 'bash javascript json markdown python sql typescript xml yaml'.split(
  ' ',
);

export function isKnownLanguage(name: string): boolean {
  return Object.hasOwn(loaders, name);
}

export async function fetchLanguage(name: string): Promise<LanguageFn | undefined> {
  return isKnownLanguage(name) ? (await loaders[name]?.())?.default : undefined;
}

/** The languages that blocks need whose class attributes say `language-rust`, or nothing. */
export function languagesForClasses(classTexts: readonly string[]): string[] {
  const found = classTexts.flatMap((text) => {
    const name = /(?:^|\s)language-([a-z\d+#-]+)/i.exec(text)?.[1] ?? '';
    return isKnownLanguage(name) ? name : DEFAULT_CODE_LANGUAGES;
  });
  return [...new Set(found)];
}
