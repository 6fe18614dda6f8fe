import { readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, extname, join } from 'node:path';
import type { Plugin } from 'vite';

const { resolve } = createRequire(import.meta.url);
const library = dirname(resolve('pdfjs-dist/package.json'));
const { version } = JSON.parse(readFileSync(join(library, 'package.json'), 'utf8'));

/** What the reader of PDF files fetches by itself: letters and colours that files take for granted, and decoders. */
const files = ['cmaps', 'standard_fonts', 'iccs', 'wasm']
  .flatMap((folder) => readdirSync(join(library, folder)).map((name) => `${folder}/${name}`))
  .concat('build/pdf.worker.min.mjs');
const types: Readonly<Record<string, string>> = {
  '.mjs': 'text/javascript',
  '.wasm': 'application/wasm',
};

/** Serves them from our own origin, which is the only one that pages may reach. */
export const pdfFiles: Plugin = {
  name: 'pdf-files',
  configureServer(server) {
    server.middlewares.use(`/pdf/${version}`, (request, response, next) => {
      const file = files.find((one) => request.url === `/${one}`);
      if (!file) return next();
      response.setHeader('Content-Type', types[extname(file)] ?? 'application/octet-stream');
      response.end(readFileSync(join(library, file)));
    });
  },
  generateBundle() {
    if (this.environment.name !== 'client') return;
    for (const file of files) {
      const source = readFileSync(join(library, file));
      this.emitFile({ type: 'asset', fileName: `pdf/${version}/${file}`, source });
    }
  },
};
