/** What a prefix stands for at some place of a file; '' is the default. */
export type Scope = ReadonlyMap<string, string>;

export const OUTERMOST: Scope = new Map([
  ['', ''],
  ['xml', 'http://www.w3.org/XML/1998/namespace'],
]);

const STRICT = 'http://purl.oclc.org/ooxml/';
const STRICT_NAMES: Readonly<Record<string, string>> = {
  extendedProperties: 'extended-properties',
  customProperties: 'custom-properties',
};

/** Files of the “strict” kind write other addresses for the same names. */
export function usualNamespace(uri: string): string {
  if (!uri.startsWith(STRICT)) return uri;
  const [family = '', ...names] = uri.slice(STRICT.length).split('/');
  const rest = names.map((name) => `/${STRICT_NAMES[name] ?? name}`).join('');
  return `http://schemas.openxmlformats.org/${family}/2006${rest}`;
}
