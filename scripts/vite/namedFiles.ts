import { readFile, writeFile } from 'node:fs/promises';
import type { Adapter } from '@sveltejs/kit';
import type { Plugin, Rolldown } from 'vite';
import { SIGNED_IN_MARKER } from '../../src/lib/bridge/api/tokenStore.ts';
import { standsAlone } from '../../src/lib/core/routes/signIn.ts';
import { isDoor } from './routesDirect.ts';

type Modules = Pick<Rolldown.PluginContext, 'getModuleInfo'>;

/** What a signed-in person's visit fetches beside what every visit does. */
interface NamedFiles {
  /** By the first part of the address. */
  pages: Record<string, string[]>;
  /** Whatever the address. */
  frame: string[];
  /** What is said from the start, by language. */
  texts: Record<string, string>;
}

const LAYOUT = /\/pages\/\+layout\.svelte$/;
const FRAME = /\/shell\/FramedPage\.svelte$|\/bridge\/channels\/invokeRoute\.ts$/;
const ROUTE_FILE = /\/pages((?:\/.*)?)\/\+(page\.svelte|layout\.(?:svelte|ts))$/;
const TEXTS = /\/core\/texts\/([a-z]{2})\.ts$/;

/** Chromium then translates a file beside the page's own work, and not each function when it is first called. */
const TRANSLATED_AT_ONCE = '//# allFunctionsCalledOnLoad\n';

let named: NamedFiles = { pages: {}, frame: [], texts: {} };
/** Nobody imports from these any more. */
let doors: ReadonlySet<string> = new Set();
let sizes: ReadonlyMap<string, number> = new Map();

/**
 * A browser finds out step by step which files a page needs, and each step is a round trip. The page that starts the
 * client therefore names those of the asked address, for whoever is signed in.
 */
export const namedFiles: Plugin = {
  name: 'named-files',
  apply: 'build',
  generateBundle: {
    // Vite adds lines to files, and ours is to stay the first.
    order: 'post',
    handler(_options, bundle) {
      if (this.environment.name !== 'client') return;
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
      const chunksWith = (module: RegExp) =>
        chunks.filter(({ moduleIds }) => moduleIds.some((id) => module.test(id)));
      const everyPage = filesOf(chunksWith(LAYOUT), bundle);
      const frame = filesOf(chunksWith(FRAME), bundle).difference(everyPage);
      const pages = filesOfPages(this, bundle, chunks);

      doors = new Set(chunks.filter(isDoor).map(({ fileName }) => fileName));
      sizes = new Map(
        Object.values(bundle).map((file) => [
          file.fileName,
          (file.type === 'chunk' ? file.code : file.source).length,
        ]),
      );
      const list = (files: ReadonlySet<string>) =>
        [...files.difference(everyPage).difference(doors)].toSorted(
          (one, other) => (sizes.get(other) ?? 0) - (sizes.get(one) ?? 0),
        );
      named = {
        pages: Object.fromEntries(
          // The frame asks for data as soon as it is there.
          [...pages].map(([first, files]) => [
            first,
            [...list(frame), ...list(files.difference(frame))],
          ]),
        ),
        frame: list(frame),
        texts: Object.fromEntries(
          chunks.flatMap(({ moduleIds, fileName }) =>
            moduleIds.flatMap((id) => TEXTS.exec(id)?.[1] ?? []).map((code) => [code, fileName]),
          ),
        ),
      };

      const visited = [...pages.values()].reduce((all, files) => all.union(files), everyPage);
      for (const name of visited.union(frame)) {
        const file = bundle[name];
        if (file?.type === 'chunk') file.code = TRANSLATED_AT_ONCE + file.code;
      }
    },
  },
};

/** What the pages with a frame need, by the first part of their addresses. */
function filesOfPages(
  modules: Modules,
  bundle: Rolldown.OutputBundle,
  chunks: readonly Rolldown.OutputChunk[],
): Map<string, Set<string>> {
  const routes = chunks.flatMap((chunk) => {
    const routeFiles = modules.getModuleInfo(chunk.facadeModuleId ?? '')?.importedIds ?? [];
    const [, address, kind] = routeFiles.flatMap((id) => ROUTE_FILE.exec(id) ?? []);
    return address === undefined ? [] : [{ chunk, address, kind }];
  });
  const pages = new Map<string, Set<string>>();
  for (const { address, kind } of routes) {
    if (kind !== 'page.svelte' || standsAlone(address)) continue;
    const drawn = routes.filter((other) =>
      other.kind === kind
        ? other.address === address
        : `${address}/`.startsWith(`${other.address}/`),
    );
    const files = filesOf(
      drawn.map(({ chunk }) => chunk),
      bundle,
    );
    const [, first = ''] = address.split('/');
    // Of pages whose addresses begin alike, what all of them need.
    pages.set(first, pages.get(first)?.intersection(files) ?? files);
  }
  return pages;
}

/** Scripts and styles, with those that come along. */
function filesOf(chunks: readonly Rolldown.OutputChunk[], bundle: Rolldown.OutputBundle) {
  const files = new Set(chunks.map(({ fileName }) => fileName));
  // A set hands out what is added while it is read.
  for (const name of files) {
    const file = bundle[name];
    if (file?.type !== 'chunk') continue;
    for (const other of [...file.imports, ...(file.viteMetadata?.importedCss ?? [])])
      files.add(other);
  }
  return files;
}

/** Writes the names into the page, after the boot mark, which is then painted first. */
export function namingFiles(adapter: Adapter, page: string): Adapter {
  return {
    ...adapter,
    async adapt(builder) {
      await adapter.adapt(builder);
      const html = await readFile(page, 'utf8');
      const icon = await readFile('static/favicon.svg', 'utf8');
      await writeFile(
        page,
        html
          .replace(/(?:<link href=".+" rel="modulepreload">\s*)+/, largestFirst)
          // As a file it would take the place of one that the page waits for.
          .replace('/favicon.svg', `data:image/svg+xml,${encodeURIComponent(icon)}`)
          // A script waits for the style sheets before it.
          .replace(/<link .+ rel="stylesheet">/, (styles) => `${script(named)}\n    ${styles}`),
      );
    },
  };
}

/** A browser asks an older server for six files at a time, and what is large takes longest. */
const largestFirst = (links: string) =>
  [...links.matchAll(/<link href="\/(.+)" rel="modulepreload">\s*/g)]
    .filter(([, file = '']) => !doors.has(file))
    .toSorted(([, one = ''], [, other = '']) => (sizes.get(other) ?? 0) - (sizes.get(one) ?? 0))
    .map(([link]) => link)
    .join('');

const script = ({ pages, frame, texts }: NamedFiles) => `<script>
      if (document.cookie.includes('${SIGNED_IN_MARKER}=')) {
        const pages = ${JSON.stringify(pages)};
        const texts = ${JSON.stringify(texts)};
        const files = pages[location.pathname.split('/')[1]] ?? ${JSON.stringify(frame)};
        const [language] = /(?<=dovrane\\.locale=)\\w+/.exec(document.cookie) ?? navigator.language.split('-');
        for (const file of [...files, texts[language] ?? texts.fr]) {
          const link = document.createElement('link');
          const isStyle = file.endsWith('.css');
          link.rel = isStyle ? 'preload' : 'modulepreload';
          link.as = isStyle ? 'style' : 'script';
          link.crossOrigin = '';
          link.href = '/' + file;
          document.head.append(link);
        }
      }
    </script>`;
