import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import * as v from 'valibot';
import { nameInSet } from './aliases.ts';
import { iconSetPrefix, normalizeIconName } from './iconNames.ts';
import { weightOf, type IconProvider, type Outline } from './outlines.ts';

const setSchema = v.object({
  width: v.optional(v.number(), 16),
  height: v.optional(v.number(), 16),
  icons: v.record(
    v.string(),
    v.object({ body: v.string(), width: v.optional(v.number()), height: v.optional(v.number()) }),
  ),
  aliases: v.optional(v.record(v.string(), v.object({ parent: v.string() })), {}),
});
type IconSet = v.InferOutput<typeof setSchema>;

const { resolve } = createRequire(import.meta.url);
const sets = new Map<string, IconSet>();

function setOf(prefix: string): IconSet {
  const set =
    sets.get(prefix) ??
    v.parse(
      setSchema,
      JSON.parse(readFileSync(resolve(`@iconify-json/${prefix}/icons.json`), 'utf8')),
    );
  sets.set(prefix, set);
  return set;
}

/** Any icon of a set, by a name as authors write it, for programs that have the whole sets at hand. */
export function findOutline(
  provider: IconProvider,
  authored: string,
  strokeWidth = 2,
): Outline | undefined {
  const name = nameInSet(provider, normalizeIconName(authored));
  const set = setOf(iconSetPrefix(provider));
  const weight = weightOf(strokeWidth);
  const weighted =
    provider === 'phosphor' && weight !== 'regular' && iconIn(set, `${name}-${weight}`);
  return weighted || iconIn(set, name);
}

/** By the name that the set itself has for it. */
export const iconOfFontAwesome = (name: string): Outline | undefined =>
  iconIn(setOf('fa6-solid'), name);

function iconIn({ icons, aliases, width, height }: IconSet, name: string): Outline | undefined {
  if (Object.hasOwn(icons, name)) {
    const icon = icons[name];
    return icon && { body: icon.body, width: icon.width ?? width, height: icon.height ?? height };
  }
  const parent = Object.hasOwn(aliases, name) ? aliases[name]?.parent : undefined;
  return parent === undefined ? undefined : iconIn({ icons, aliases: {}, width, height }, parent);
}
