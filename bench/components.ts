import { gzipSync } from 'node:zlib';
import { svelte } from '@sveltejs/vite-plugin-svelte';
import { build } from 'vite';
import type { Topic } from './figures.ts';

const SMALL_CONTROLS =
  'avatars buttons chips dates files glyphs icons links marks menus popovers text theme tips toasts';

/** What components cost a page that uses them, beside Svelte itself. */
const components: Topic = async () => {
  const button = await bundle(`export { Button } from '@dovrane/ui';`);
  const needless = button.modules.filter((id) => !/\/ui\/src\/(buttons|glyphs|tips)\//.test(id));
  const controls = await bundle(
    SMALL_CONTROLS.replace(/\w+/g, (family) => `export * from '@dovrane/ui/${family}/index.ts';`),
  );
  return [
    { name: 'one button', value: button.size, unit: 'kB' },
    { name: 'modules with it that are not its own', value: needless.length, unit: '', goal: 0 },
    { name: 'all small controls and all glyphs', value: controls.size, unit: 'kB', goal: 90 },
  ];
};
export default components;

async function bundle(page: string) {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    plugins: [
      svelte({ configFile: false }),
      {
        name: 'page',
        resolveId: (id) => (id === 'page' ? id : null),
        load: (id) => (id === 'page' ? page : null),
      },
    ],
    build: {
      write: false,
      rolldownOptions: {
        input: 'page',
        preserveEntrySignatures: 'strict',
        external: /^svelte(\/|$)/,
      },
    },
  });
  const outputs = 'output' in built ? built.output : [];
  const chunks = outputs.flatMap((output) => (output.type === 'chunk' ? [output] : []));
  return {
    size: chunks.reduce((sum, { code }) => sum + gzipSync(code).length / 1000, 0),
    modules: chunks.flatMap((chunk) =>
      Object.keys(chunk.modules).filter((id) => chunk.modules[id]?.renderedLength),
    ),
  };
}
