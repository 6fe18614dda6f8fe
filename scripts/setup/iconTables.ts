/**
 * Cuts the icons that pages draw without asking anybody out of the packages of the sets. Run it when a name joins those
 * of `engines/icons/`, or when the packages have something new:
 *
 *     node scripts/setup/iconTables.ts
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { format, resolveConfig } from 'prettier';
import { BLOCK_ICONS } from '../../engines/icons/blockIcons.ts';
import { findOutline, iconOfFontAwesome } from '../../engines/icons/iconsInNode.ts';
import { tableNames } from '../../engines/icons/iconTables.ts';
import { LESSON_ICONS } from '../../engines/icons/lessonIcons.ts';
import type { IconProvider, Outline } from '../../engines/icons/outlines.ts';

const TABLES: Readonly<Record<string, readonly [IconProvider, strokeWidth: number]>> = {
  lucide: ['lucide', 2],
  tabler: ['tabler', 2],
  fontawesome: ['fontawesome', 2],
  'phosphor-light': ['phosphor', 1],
  'phosphor-regular': ['phosphor', 2],
  'phosphor-bold': ['phosphor', 3],
};

const options = await resolveConfig(import.meta.filename);
for (const [table, [provider, strokeWidth]] of Object.entries(TABLES)) {
  await write(table, tableNames(provider), (name) => findOutline(provider, name, strokeWidth));
}
await write('blocks', BLOCK_ICONS, iconOfFontAwesome);
await write('lessons', LESSON_ICONS, (name) => findOutline('lucide', name));

async function write(
  table: string,
  names: readonly string[],
  find: (name: string) => Outline | undefined,
): Promise<void> {
  const outlines = names.map((name) => {
    const outline = find(name);
    if (!outline) throw new Error(`There is no "${name}" for ${table}: aliases.ts can name one`);
    return [name, outline] as const;
  });
  const code = `import type { Outlines } from '../outlines.ts';

export const outlines: Outlines = ${JSON.stringify(Object.fromEntries(outlines))};`;
  const file = join(import.meta.dirname, `../../engines/icons/tables/${table}.ts`);
  writeFileSync(file, await format(code, { ...options, parser: 'typescript' }));
  console.log(`${table}: ${outlines.length} icons`);
}
