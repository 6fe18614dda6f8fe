import type { Plugin, Rolldown } from 'vite';
import { splitUtilities } from './splitUtilities.ts';

const LAYOUT = /pages\/\+layout\.svelte$/;
/** What a first visit draws. */
const FIRST_PAGES = [
  LAYOUT,
  /pages\/(login\/)?\+(error|page)\.svelte$/,
  /shell\/FramedPage\.svelte$/,
];

/** The gallery draws every component that there is. */
const PAGES = /pages\/(?!gallery\/).*\+(page|layout)\.svelte$/;

/**
 * All components share one style sheet, and it grows with each area of the product. A first visit gets the classes
 * that its pages name; the others come with the first page or panel that names one of them.
 */
export const stylesByPage: Plugin = {
  name: 'styles-by-page',
  apply: 'build',
  generateBundle: {
    order: 'pre',
    handler(_options, bundle) {
      if (this.environment.name !== 'client') return;
      const shared = chunksWith([LAYOUT], bundle)[0]?.viteMetadata?.importedCss ?? new Set();
      const [file = ''] = shared;
      const sheet = sourceIn(bundle)(file);
      if (!sheet) return this.error('The layout of all pages has no style sheet.');
      const chunks = chunksWith([/./], bundle);
      const early = withImports(chunksWith(FIRST_PAGES, bundle), bundle);
      const others = chunks.filter(({ fileName }) => !early.has(fileName));
      const earlyNames = new Set([...early.values()].flatMap(namesIn));
      const otherNames = new Set(others.flatMap(namesIn));
      // A class that is nowhere found whole may be put together by a page: it comes with the first.
      const { kept, later, laterNames } = splitUtilities(
        sheet,
        (name) => earlyNames.has(name) || !otherNames.has(name),
      );
      const add = (name: string, source: string) =>
        this.getFileName(this.emitFile({ type: 'asset', name, source }));
      // What components of pages bring is little, and would take a request each.
      const ofComponents = stylesOf(early).difference(shared);
      const ofPages = stylesOf(withImports(chunksWith([PAGES], bundle), bundle))
        .difference(ofComponents)
        .difference(shared);
      const textOf = (files: ReadonlySet<string>) => [...files].map(sourceIn(bundle)).join('');
      const keptFile = add('everyPage.css', kept + textOf(ofComponents));
      const laterFile = add('later.css', later + textOf(ofPages));
      const moved = [
        ...[file, ...ofComponents].map((name) => [name, keptFile] as const),
        ...[...ofPages].map((name) => [name, laterFile] as const),
      ];
      for (const { viteMetadata } of chunks)
        for (const [name, to] of moved)
          if (viteMetadata?.importedCss.delete(name)) viteMetadata.importedCss.add(to);
      for (const chunk of others)
        if (namesIn(chunk).some((name) => laterNames.has(name)))
          chunk.viteMetadata?.importedCss.add(laterFile);
      for (const [name] of moved) delete bundle[name];
    },
  },
};

const stylesOf = (chunks: ReadonlyMap<string, Rolldown.OutputChunk>) =>
  new Set(
    [...chunks.values()].flatMap(({ viteMetadata }) => [...(viteMetadata?.importedCss ?? [])]),
  );

const sourceIn = (bundle: Rolldown.OutputBundle) => (name: string) => {
  const file = bundle[name];
  return file?.type === 'asset' ? String(file.source) : '';
};

function chunksWith(modules: RegExp[], bundle: Rolldown.OutputBundle): Rolldown.OutputChunk[] {
  return Object.values(bundle)
    .filter((file) => file.type === 'chunk')
    .filter(({ moduleIds }) => moduleIds.some((id) => modules.some((module) => module.test(id))));
}

function withImports(chunks: Rolldown.OutputChunk[], bundle: Rolldown.OutputBundle) {
  const all = new Map(chunks.map((chunk) => [chunk.fileName, chunk]));
  // A map hands out what is added while it is read.
  for (const { imports } of all.values())
    for (const name of imports) {
      const file = bundle[name];
      if (file?.type === 'chunk') all.set(name, file);
    }
  return all;
}

/** The words in a chunk's texts; a class is one of them. */
const namesIn = ({ code }: Rolldown.OutputChunk) => code.replaceAll('&amp;', '&').split(/[\s"'`]+/);
