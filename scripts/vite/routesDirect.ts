import type { Plugin, Rolldown } from 'vite';

/** The whole of a file that only hands on what another one exports. */
const DOOR = /^export\{([^}]*)\}from"(\.\.\/[^"]+)";\s*$/;

export const isDoor = ({ code }: Rolldown.OutputChunk) => DOOR.test(code);

/**
 * Each route has a file of its own, and most of these are doors to a group. The client imports what is behind them
 * itself, which saves a request for each.
 */
export const routesDirect: Plugin = {
  name: 'routes-direct',
  apply: 'build',
  generateBundle: {
    // Before Vite writes down what comes with each import.
    order: 'pre',
    handler(_options, bundle) {
      if (this.environment.name !== 'client') return;
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
      const client = chunks.find(({ name }) => name === 'entry/app');
      if (!client) return this.error('The client has no list of routes.');
      for (const { code, fileName } of chunks) {
        const [, names = '', behind] = DOOR.exec(code) ?? [];
        if (!behind) continue;
        const exported = names.split(',').map((name) => {
          const [inside = '', outside = inside] = name.split(' as ');
          return `${outside}:file.${inside}`;
        });
        client.code = client.code.replace(
          `import(\`../${fileName.split('/').slice(-2).join('/')}\`)`,
          `import(\`${behind}\`).then(file=>({${exported.join()}}))`,
        );
      }
    },
  },
};
