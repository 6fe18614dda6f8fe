import type { OfficePackage } from '../../../office/officePackage.ts';

/** All parts to which something in the package leads. */
export function reachableIn(saved: OfficePackage): Set<string> {
  const found = new Set<string>();
  const open = [''];
  for (let part = open.pop(); part !== undefined; part = open.pop()) {
    for (const { target, external } of saved.relationships(part)) {
      if (external || found.has(target)) continue;
      found.add(target);
      open.push(target);
    }
  }
  return found;
}

/** What went with a slide or a shape goes from the file; what nothing led to before stays. */
export function dropUnreachable(saved: OfficePackage, before: ReadonlySet<string>): void {
  const now = reachableIn(saved);
  for (const part of before) if (!now.has(part)) saved.drop(part);
}
