import type { OfficePackage } from './officePackage.ts';

/** "chart3.xml" becomes "chart4.xml", or whichever number is free. */
export function freeName(saved: OfficePackage, part: string): string {
  const [, stem = part, ending = ''] = /^(.*?)\d*(\.\w+)$/.exec(part) ?? [];
  for (let number = 1; ; number += 1) {
    const name = `${stem}${number}${ending}`;
    if (!saved.has(name)) return name;
  }
}
