import type { IconDefinition } from '../../ui/src/icons/definition.ts';
import type { Plugin } from 'vite';

const PACKAGE = '@fortawesome/free-solid-svg-icons';
/** Our own are drawn by code, which no page has to download or run. */
const DRAWN = /^[^\0].*\/ui\/src\/icons\/(drawnRoles|editor|format)\.ts$/;
/** Where an icon stands: in which module, and under which name. */
const ICON = /^\0?(@fortawesome\/free-solid-svg-icons|.*\/ui\/src\/icons\/\w+\.ts)\/(\w+)$/;

/**
 * The icons of a package are one module, and a module is never split: every page would download the icons of all. This
 * gives each icon a module of its own, so that a page gets those that it draws.
 */
export const iconsApart: Plugin = {
  name: 'icons-apart',
  apply: 'build',
  enforce: 'pre',
  resolveId: {
    filter: { id: [new RegExp(`^${PACKAGE}$`), ICON] },
    handler: (id) => ({ id: `\0${id.replace('\0', '')}`, moduleSideEffects: false }),
  },
  load: {
    filter: { id: [new RegExp(`^\0${PACKAGE}$`), DRAWN, ICON] },
    async handler(id) {
      const [, file = id.replace('\0', ''), name] = ICON.exec(id) ?? [];
      const icons = await iconsIn(file);
      const icon = name && icons.get(name);
      if (icon) return `export const ${name} = ${JSON.stringify(withoutAliases(icon))};`;
      const ofPackage = new Map([...(await iconsIn(PACKAGE))].map(([name, icon]) => [icon, name]));
      return [...icons]
        .map(([name, icon]) => {
          const known = ofPackage.get(icon);
          return known
            ? `export { ${known} as ${name} } from '${PACKAGE}/${known}';`
            : `export { ${name} } from '${file}/${name}';`;
        })
        .join('\n');
    },
  },
};

async function iconsIn(file: string): Promise<Map<string, IconDefinition>> {
  const module: Record<string, IconDefinition> = await import(file);
  return new Map(Object.entries(module).filter(([, { icon } = {}]) => icon));
}

/** Other names and characters under which an icon is known say nothing to a page. */
function withoutAliases({ prefix, iconName, icon: [width, height, , , path] }: IconDefinition) {
  return { prefix, iconName, icon: [width, height, [], '', path] };
}
