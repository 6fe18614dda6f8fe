import { svelte } from '@sveltejs/vite-plugin-svelte';
import { build } from 'vite';

/** Builds a module for a page to run; what it exports then stands in the global `name`. */
export async function pageScript(entry: string, name: string): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    plugins: [svelte({ configFile: false })],
    build: { write: false, lib: { entry, name, formats: ['iife'] } },
  });
  const [bundle] = Array.isArray(built) ? built : [];
  const script = bundle?.output.find((output) => output.type === 'chunk');
  return script ? `${script.code}; globalThis.${name} = ${name};` : '';
}
