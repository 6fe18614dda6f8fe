const ELEMENTS = new Set('path circle ellipse rect line polyline polygon g title desc'.split(' '));
const ATTRIBUTES = new Set(
  'd cx cy r rx ry x y x1 y1 x2 y2 width height points transform pathLength fill stroke stroke-width stroke-linecap stroke-linejoin stroke-dasharray stroke-dashoffset stroke-miterlimit fill-rule fill-opacity stroke-opacity opacity clip-rule vector-effect aria-hidden role'.split(
    ' ',
  ),
);
const LONGEST = 8192;

const TAG = /<(\/?)([\w:.-]+)((?:\s+[^\s=<>"'/]+(?:\s*=\s*(?:"[^"]*"|'[^']*'))?)*)\s*(\/?)>/y;
const ATTRIBUTE = /([^\s=<>"'/]+)(?:\s*=\s*("[^"]*"|'[^']*'))?/g;
/** Addresses, markup within markup, and signs that nobody sees. */
const FORBIDDEN = /url\(|[<>&]|(?![\t\n\r\u0080-\u009f])\p{Cc}/iu;

/** What stands in the SVG element of an icon, if all that it does is draw. */
export function checkGlyphSvg(body: unknown): string | null {
  if (typeof body !== 'string' || body === '' || body.length > LONGEST) return null;
  const open: string[] = [];
  for (let at = body.indexOf('<'); at !== -1; at = body.indexOf('<', TAG.lastIndex)) {
    TAG.lastIndex = at;
    const [, closing, written = '', attributes = '', alone] = TAG.exec(body) ?? [];
    const name = written.toLowerCase();
    if (!ELEMENTS.has(name) || !areHarmless(attributes)) return null;
    if (closing) {
      if (alone || attributes || open.pop() !== name) return null;
    } else if (!alone) open.push(name);
  }
  return open.length === 0 ? body : null;
}

const areHarmless = (attributes: string) =>
  [...attributes.matchAll(ATTRIBUTE)].every(
    ([, name = '', value = '']) =>
      (ATTRIBUTES.has(name) || ATTRIBUTES.has(name.toLowerCase())) && !FORBIDDEN.test(value),
  );
