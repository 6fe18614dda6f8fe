import type { Plugin } from 'vite';

const ICONS = '@fortawesome/free-solid-svg-icons';

/**
 * The icon package is one module, and a module is never split: every page would download the icons
 * of all. This gives each icon a module of its own, so that a page gets those that it draws.
 */
export const iconsApart: Plugin = {
  name: 'icons-apart',
  apply: 'build',
  enforce: 'pre',
  resolveId: {
    filter: { id: new RegExp(`^${ICONS}(/|$)`) },
    handler: (id) => ({ id: `\0${id}`, moduleSideEffects: false }),
  },
  load: {
    filter: { id: new RegExp(`^\0${ICONS}(/|$)`) },
    async handler(id) {
      const icons: Record<string, unknown> = await import('@fortawesome/free-solid-svg-icons');
      const name = id.slice(ICONS.length + 2);
      if (name) return `export const ${name} = ${JSON.stringify(icons[name])};`;
      const names = Object.keys(icons).filter((key) => /^fa[A-Z0-9]/.test(key));
      return names.map((key) => `export { ${key} } from '${ICONS}/${key}';`).join('\n');
    },
  },
};
