import type { XmlElement } from '../../office/xmlNodes.ts';
import { digitsOf, readColour } from './colours.ts';
import type { Theme } from './context.ts';
import { partOf } from './names.ts';

export function readTheme(part: string, root: XmlElement | undefined): Theme {
  // What overrides a theme for one part has them without a frame.
  const elements = partOf(root, 'themeElements') ?? root;
  const colours = new Map<string, string>();
  for (const named of partOf(elements, 'clrScheme')?.elements() ?? []) {
    const own = readColour({ theme: { colours }, colourMap: new Map() }, named);
    if (own) colours.set(named.local, digitsOf(own.c));
  }
  const fonts = new Map<string, string>();
  for (const purpose of ['major', 'minor']) {
    const family = partOf(partOf(elements, 'fontScheme'), `${purpose}Font`);
    for (const letters of ['latin', 'ea', 'cs']) {
      const name = partOf(family, letters)?.get('typeface');
      if (name) fonts.set(`${purpose} ${letters}`, name);
    }
  }
  const styles = partOf(elements, 'fmtScheme');
  const list = (name: string) => partOf(styles, name)?.elements() ?? [];
  return {
    part,
    colours,
    fonts,
    fills: list('fillStyleLst'),
    lines: list('lnStyleLst'),
    effects: list('effectStyleLst'),
    backgrounds: list('bgFillStyleLst'),
  };
}

const FONTS: Readonly<Record<string, string>> = {
  '+mj-lt': 'major latin',
  '+mj-ea': 'major ea',
  '+mj-cs': 'major cs',
  '+mn-lt': 'minor latin',
  '+mn-ea': 'minor ea',
  '+mn-cs': 'minor cs',
  major: 'major latin',
  minor: 'minor latin',
};

/** The family behind a name that leaves it to the theme; other names as they are. */
export const themeFont = (theme: Theme, name: string): string => {
  const named = FONTS[name];
  return named === undefined ? name : (theme.fonts.get(named) ?? '');
};
