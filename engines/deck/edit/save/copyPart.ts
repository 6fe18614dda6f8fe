import { freeName } from '../../../office/freeName.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import { relationshipsOf } from '../../../office/partNames.ts';

/** The same part once more under a free name, with its own copies of what belongs to it alone. */
export function copyPart(saved: OfficePackage, part: string): string {
  const bytes = saved.bytes(part);
  if (!bytes) return part;
  const copy = freeName(saved, part);
  saved.put(copy, bytes, saved.contentType(part));
  const relationships = saved.bytes(relationshipsOf(part));
  if (!relationships) return copy;
  const type = saved.contentType(relationshipsOf(part));
  saved.put(relationshipsOf(copy), relationships, type);
  const rows = saved.xml(relationshipsOf(copy))?.elements() ?? [];
  for (const { id, type: kind, target, external } of saved.relationships(copy)) {
    if (external || SHARED.has(kind)) continue;
    const own = copyPart(saved, target);
    rows.find((row) => row.get('Id') === id)?.set('Target', `/${own}`);
  }
  return copy;
}

/** Pictures never change, and what leads back to a slide or master is not part of it. */
const SHARED = new Set(['image', 'slide', 'slideLayout', 'slideMaster', 'notesMaster', 'theme']);
