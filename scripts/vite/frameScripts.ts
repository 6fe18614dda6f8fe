import { join } from 'node:path';
import { build, type Plugin } from 'vite';

const folder = join(import.meta.dirname, '../../src/lib/artifacts/webPage/inFrame');

/**
 * What runs around and in web pages that are shown in a frame: each is one file, since it comes before all others. The
 * last one takes their picture, and comes only when somebody asks for it.
 */
const names = ['outer', 'inner', 'picture'];

async function bundle(name: string): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      minify: true,
      lib: { entry: join(folder, `${name}.ts`), formats: ['iife'], name: 'frame' },
    },
  });
  const [output] = [built].flat();
  if (!output || !('output' in output)) throw new Error(`The script ${name} was not built`);
  return output.output[0].code;
}

export const frameScripts: Plugin = {
  name: 'frame-scripts',
  configureServer(server) {
    server.middlewares.use((request, response, next) => {
      const name = names.find((one) => request.url === `/page-frame/${one}.js`);
      if (!name) return next();
      response.setHeader('Content-Type', 'text/javascript');
      bundle(name).then((code) => response.end(code), next);
    });
  },
  async generateBundle() {
    if (this.environment.name !== 'client') return;
    const sources = await Promise.all(names.map(bundle));
    for (const [index, source] of sources.entries())
      this.emitFile({ type: 'asset', fileName: `page-frame/${names[index]}.js`, source });
  },
};
