import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import type { Plugin } from 'vite';

const { resolve } = createRequire(import.meta.url);

/** Whoever imports this learns where the dictionaries lie. */
const NAME = 'virtual:dictionaries';
/** What lies there is kept for good, so the version stands in each name. */
const FOLDER = '_app/immutable/spelling';

/** English and Portuguese are written here as in Great Britain and Portugal. */
const NAMES: Readonly<Record<string, string>> = { en: 'en-gb', pt: 'pt-pt' };

const dictionaries = SUPPORTED_LOCALES.map((language) => {
  const folder = dirname(resolve(`dictionary-${NAMES[language] ?? language}`));
  const { version } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  // As texts they are packed on their way.
  const place = (part: string) => `${FOLDER}/${language}-${version}.${part}.txt`;
  const files = { rules: place('aff'), words: place('dic'), licence: place('licence') };
  return { language, folder, files };
});
const sources = new Map(
  dictionaries.flatMap(({ folder, files }) => [
    [files.rules, join(folder, 'index.aff')],
    [files.words, join(folder, 'index.dic')],
    [files.licence, join(folder, 'license')],
  ]),
);

/** Serves the dictionaries as they come, each beside its licence: they are no part of our scripts. */
export const dictionaryFiles: Plugin = {
  name: 'dictionary-files',
  resolveId: (name) => (name === NAME ? `\0${NAME}` : undefined),
  load(id) {
    if (id !== `\0${NAME}`) return undefined;
    const places = dictionaries.map(({ language, files: { rules, words } }) => [
      language,
      { rules: `/${rules}`, words: `/${words}` },
    ]);
    return `export default ${JSON.stringify(Object.fromEntries(places))};`;
  },
  configureServer(server) {
    server.middlewares.use((request, response, next) => {
      const source = sources.get(request.url?.slice(1) ?? '');
      if (source === undefined) return next();
      response.setHeader('Content-Type', 'text/plain; charset=utf-8');
      response.end(readFileSync(source));
    });
  },
  generateBundle() {
    if (this.environment.name !== 'client') return;
    for (const [fileName, path] of sources) {
      this.emitFile({ type: 'asset', fileName, source: readFileSync(path) });
    }
  },
};
