import { readFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { normalizeIconName } from '@dovrane/engines/icons/iconNames.ts';
import { ICON_STYLES } from '@dovrane/engines/icons/iconStyles.ts';
import { PLAYER_ICONS, SEMANTIC_ICONS } from '@dovrane/engines/icons/meanings.ts';
import { weightOf, type Outlines } from '@dovrane/engines/icons/outlines.ts';
import { svelte } from '@sveltejs/vite-plugin-svelte';
import tailwindcss from '@tailwindcss/vite';
import { build, type Plugin } from 'vite';
import { buildCourseScript } from './courseScript.ts';
import { fontService } from './fontService.ts';

const root = join(import.meta.dirname, '../..');
const entries = join(root, 'players/entries');

/** The players that stand on pages of their own, by the names of their scripts. */
const PLAYERS = {
  lesson: { entry: 'lesson.ts', plugins: () => [ownIcons] },
  deck: { entry: 'packedDeck.ts', plugins: () => [tailwindcss()] },
} as const;

/**
 * A player as one classic script that holds its styles: pages on a disk and in closed frames can load nothing else.
 */
export async function buildPlayerScript(name: keyof typeof PLAYERS): Promise<string> {
  const { entry, plugins } = PLAYERS[name];
  const built = await build({
    root,
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    define: {
      'process.env.NODE_ENV': '"production"',
      __FONT_SERVICE__: JSON.stringify(fontService.address),
    },
    plugins: [...plugins(), svelte({ configFile: false })],
    build: {
      write: false,
      minify: true,
      cssCodeSplit: false,
      lib: { entry: join(entries, entry), formats: ['iife'], name },
    },
  });
  const output = [built].flat().flatMap((one) => ('output' in one ? one.output : []));
  const styles = output.flatMap((one) => (one.type === 'asset' ? [String(one.source)] : []));
  const [script, ...others] = output.flatMap((one) => (one.type === 'chunk' ? [one.code] : []));
  if (script === undefined || others.length > 0) throw new Error('The player is not one script');
  const text = JSON.stringify(styles.join('\n'));
  return `document.head.append(Object.assign(document.createElement('style'),{textContent:${text}}));${script}`;
}

/** What players draw by themselves in the themes that take this set. Other icons come with an export, or from the service. */
function drawnFrom(table: string): Set<string> {
  const styles = Object.values(ICON_STYLES).filter(({ provider, strokeWidth }) =>
    provider === 'phosphor' ? table === `phosphor-${weightOf(strokeWidth)}` : table === provider,
  );
  const names = styles.flatMap(({ icons }) => Object.values({ ...SEMANTIC_ICONS, ...icons }));
  return new Set([...(styles.length > 0 ? PLAYER_ICONS : []), ...names].map(normalizeIconName));
}

const ownIcons: Plugin = {
  name: 'own-icons',
  load: {
    filter: { id: /\/engines\/icons\/tables\/[\w-]+\.ts$/ },
    async handler(id) {
      const { outlines }: { outlines: Outlines } = await import(id);
      const drawn = drawnFrom(basename(id, '.ts'));
      const kept = Object.entries(outlines).filter(([name]) => drawn.has(name));
      return `export const outlines = ${JSON.stringify(Object.fromEntries(kept))};`;
    },
  },
};

const files: Readonly<Record<string, { type: string; make: () => Promise<string> }>> = {
  'players/lesson.js': { type: 'text/javascript', make: () => buildPlayerScript('lesson') },
  'players/deck.js': { type: 'text/javascript', make: () => buildPlayerScript('deck') },
  'players/scorm.js': { type: 'text/javascript', make: () => buildCourseScript('scorm') },
  'players/cmi5.js': { type: 'text/javascript', make: () => buildCourseScript('cmi5') },
  // Already one classic script.
  'players/diagrams.js': {
    type: 'text/javascript',
    make: () => readFile(join(root, 'node_modules/mermaid/dist/mermaid.min.js'), 'utf8'),
  },
  'players/lesson.html': {
    type: 'text/html',
    make: () => readFile(join(entries, 'lesson.html'), 'utf8'),
  },
};

/** Lessons also play on a page of their own, at /players/lesson.html?lesson=address. */
export const lessonPage: Plugin = {
  name: 'lesson-page',
  configureServer(server) {
    server.middlewares.use((request, response, next) => {
      const file = files[request.url?.replace(/^\/|\?.*/g, '') ?? ''];
      if (!file) return next();
      response.setHeader('Content-Type', file.type);
      file.make().then((text) => response.end(text), next);
    });
  },
  async generateBundle() {
    if (this.environment.name !== 'client') return;
    await Promise.all(
      Object.entries(files).map(async ([fileName, { make }]) =>
        this.emitFile({ type: 'asset', fileName, source: await make() }),
      ),
    );
  },
};
