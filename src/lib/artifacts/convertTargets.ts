import { artifactKinds } from '#lib/area/kinds.ts';
import { effectiveMime } from '#lib/core/files/fileCategory.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { SPREADSHEET_MIMES } from './documentKinds.ts';
import { artifactKindOf } from './kinds.ts';

/** What decides which acts a thing comes with, such as "media" or "document". */
export function actCategory(kind: string, primaryFile: string | null): string {
  const category = artifactKindOf(kind)?.category ?? 'other';
  if (kind !== 'document') return category;
  const mime = mimeOf(primaryFile);
  return SPREADSHEET_MIMES.has(mime) || mime === 'application/json' ? 'data' : category;
}

/** The names of the formats that a file could be turned into. */
export function convertTargets(category: string, primaryFile: string | null): PlainTextKey[] {
  const mime = mimeOf(primaryFile);
  const isThat = (ending: string) => mimeOf(`a.${ending}`) === mime;
  return artifactKinds()
    .flatMap(({ convertsTo = [], ...kind }) => convertsTo.map((to) => ({ ...kind, ...to })))
    .filter((target) => target.category === category && !target.endings.some(isThat))
    .map(({ labelKey }) => labelKey);
}

const mimeOf = (path: string | null) => effectiveMime({ path: path ?? undefined });
