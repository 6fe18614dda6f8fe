import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';
import { svelte } from '@sveltejs/vite-plugin-svelte';
import { build, type Rolldown } from 'vite';

const PLAYER = join(import.meta.dirname, '../../players/deck/DeckPlayerModal.svelte');

/** What the player of decks fetches for those with questions, and what of that comes with every deck, in kB. */
export async function blockScripts(): Promise<{ fetched: number; always: number }> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    plugins: [svelte({ configFile: false })],
    worker: { format: 'es' },
    build: {
      write: false,
      rolldownOptions: { input: PLAYER, preserveEntrySignatures: 'strict' },
    },
  });
  const chunks = new Map(
    ('output' in built ? built.output : []).flatMap((file) =>
      file.type === 'chunk' ? [[file.fileName, file] as const] : [],
    ),
  );
  /** With all that it cannot do without. */
  const withImports = (name: string, found = new Set<Rolldown.OutputChunk>()) => {
    const chunk = chunks.get(name);
    if (!chunk || found.has(chunk)) return found;
    found.add(chunk);
    for (const needed of chunk.imports) withImports(needed, found);
    return found;
  };
  const nameOf = (module: string) =>
    [...chunks.values()].find(({ facadeModuleId }) => facadeModuleId?.endsWith(module))?.fileName;
  const player = withImports(nameOf('DeckPlayerModal.svelte') ?? '');
  const questions = withImports(nameOf('openLesson.ts') ?? '').difference(player);
  const always = [...player].flatMap(({ modules }) =>
    Object.entries(modules).flatMap(([id, { renderedLength }]) =>
      /\/(players\/blocks|engines\/lessons)\//.test(id) ? renderedLength : [],
    ),
  );
  const sum = (sizes: readonly number[]) => sizes.reduce((all, size) => all + size, 0) / 1000;
  return {
    fetched: sum([...questions].map(({ code }) => brotliCompressSync(code).length)),
    always: sum(always),
  };
}
