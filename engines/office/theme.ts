import { isColour } from './colours.ts';
import { A } from './names.ts';
import type { XmlElement } from './xmlNodes.ts';

/** The colours and fonts that a document names by their purpose. */
export interface Theme {
  colours: ReadonlyMap<string, string>;
  /** "major" for headings and "minor" for text, each with "latin", "ea" and "cs". */
  fonts: ReadonlyMap<string, string>;
}

export function readTheme(root: XmlElement | undefined): Theme {
  const elements = root?.child(A, 'themeElements');
  const colours = new Map<string, string>();
  for (const named of elements?.child(A, 'clrScheme')?.elements() ?? []) {
    const [own] = named.elements();
    const colour = own?.get('lastClr') ?? own?.get('val');
    if (isColour(colour)) colours.set(named.local, colour.toLowerCase());
  }
  const fonts = new Map<string, string>();
  for (const purpose of ['major', 'minor']) {
    const family = elements?.child(A, 'fontScheme')?.child(A, `${purpose}Font`);
    for (const letters of ['latin', 'ea', 'cs']) {
      const name = family?.child(A, letters)?.get('typeface');
      if (name) fonts.set(`${purpose} ${letters}`, name);
    }
  }
  return { colours, fonts };
}
