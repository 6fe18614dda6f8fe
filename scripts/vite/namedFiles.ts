import { readFile, writeFile } from 'node:fs/promises';
import type { Adapter } from '@sveltejs/kit';
import type { Plugin, Rolldown } from 'vite';
import { SIGNED_IN_MARKER } from '../../src/lib/bridge/api/tokenStore.ts';
import { standsAlone } from '../../src/lib/core/routes/signIn.ts';

/** The scripts that a signed-in person's visit needs: whatever the address, and by its first part. */
interface NamedFiles {
  framed: string[];
  pages: Record<string, string[]>;
}

const PAGE = /\/pages((?:\/.*)?)\/\+page\.svelte$/;

let named: NamedFiles = { framed: [], pages: {} };

/**
 * A browser finds out step by step which files a page needs, and each step is a round trip. The page that starts the
 * client therefore names those of the asked address, for whoever is signed in.
 */
export const namedFiles: Plugin = {
  name: 'named-files',
  apply: 'build',
  generateBundle(_options, bundle) {
    if (this.environment.name !== 'client') return;
    const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
    const chunkWith = (module: RegExp) =>
      chunks.filter(({ moduleIds }) => moduleIds.some((id) => module.test(id)));
    const known = withImports(chunkWith(/\/pages\/\+layout\.svelte$/), bundle);
    const framed = withImports(
      chunkWith(/\/shell\/FramedPage\.svelte$|\/bridge\/channels\/invokeRoute\.ts$/),
      bundle,
    ).difference(known);
    const pages: Record<string, string[]> = {};
    for (const chunk of chunks) {
      const routeFiles = this.getModuleInfo(chunk.facadeModuleId ?? '')?.importedIds ?? [];
      const address = routeFiles.flatMap((id) => PAGE.exec(id)?.[1] ?? [])[0];
      if (address === undefined || standsAlone(address)) continue;
      const [, first = ''] = address.split('/');
      const files = withImports([chunk], bundle).difference(known).difference(framed);
      // Of pages whose addresses begin alike, what all of them need.
      pages[first] = [...(pages[first] ? files.intersection(new Set(pages[first])) : files)];
    }
    named = { framed: [...framed], pages };
  },
};

function withImports(chunks: readonly Rolldown.OutputChunk[], bundle: Rolldown.OutputBundle) {
  const files = new Set(chunks.map(({ fileName }) => fileName));
  // A set hands out what is added while it is read.
  for (const name of files) {
    const file = bundle[name];
    if (file?.type === 'chunk') for (const imported of file.imports) files.add(imported);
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
      await writeFile(
        page,
        html.replace('<div id="app"', (app) => `${script(named)}\n    ${app}`),
      );
    },
  };
}

const script = ({ framed, pages }: NamedFiles) => `<script>
      if (document.cookie.includes('${SIGNED_IN_MARKER}=')) {
        const pages = ${JSON.stringify(pages)};
        const files = pages[location.pathname.split('/')[1]] ?? [];
        for (const file of [...${JSON.stringify(framed)}, ...files]) {
          const link = document.createElement('link');
          link.rel = 'modulepreload';
          link.href = '/' + file;
          document.head.append(link);
        }
      }
    </script>`;
