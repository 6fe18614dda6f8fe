import * as v from 'valibot';
import { normalizeIconName } from './iconNames.ts';
import { loadOutlines } from './iconTables.ts';
import { outlineIn, type IconProvider, type Outline } from './outlines.ts';

const outlineSchema = v.object({ body: v.string(), width: v.number(), height: v.number() });

const fetched = new Map<string, Promise<Outline | undefined>>();

/** Any icon of a set, by a name as authors write it. The service sends those that no table has, one by one. */
export async function loadOutline(
  provider: IconProvider,
  authored: string,
  strokeWidth = 2,
): Promise<Outline | undefined> {
  const name = normalizeIconName(authored);
  const usual = outlineIn(await loadOutlines(provider, strokeWidth), name);
  if (usual || name === '') return usual;
  const address = `/native/icons/${provider}/${encodeURIComponent(name)}?stroke=${strokeWidth}`;
  const pending = fetched.get(address) ?? fetchOutline(address);
  fetched.set(address, pending);
  return pending;
}

async function fetchOutline(address: string): Promise<Outline | undefined> {
  try {
    const answer = await fetch(address);
    if (answer.ok) return v.parse(outlineSchema, await answer.json());
    if (answer.status === 404) return undefined;
  } catch {
    // Without a service, a page has the usual icons.
  }
  // What failed is asked for again next time.
  fetched.delete(address);
  return undefined;
}
