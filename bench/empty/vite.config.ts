import adapter from '@sveltejs/adapter-static';
import { sveltekit } from '@sveltejs/kit/vite';
import { defineConfig } from 'vite';

/** An empty page of the same framework, which the start page is measured beside. */
export default defineConfig({
  plugins: [
    sveltekit({
      adapter: adapter({ pages: '../../.cache/empty', fallback: 'index.html' }),
      outDir: '../../.cache/empty-kit',
      files: { routes: 'pages', appTemplate: '../../src/index.html' },
      compilerOptions: { runes: true },
    }),
  ],
});
