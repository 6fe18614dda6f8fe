import { luminanceOf, readableGround } from '../colours/readableInk.ts';

/** What code is drawn in, each as "#" and six hex digits. */
export interface CodeColours {
  ground: string;
  text: string;
  quiet: string;
  string: string;
  number: string;
  keyword: string;
  tag: string;
  key: string;
  caret: string;
  bar: string;
  rule: string;
  added: string;
  removed: string;
}

/** As the tokens are where the element stands. */
export function readCodeColours(element: HTMLElement): CodeColours {
  const styles = getComputedStyle(element);
  const of = (token: string) => hexOf(styles.getPropertyValue(token));
  return {
    ground: of('--dv-fond'),
    text: of('--dv-texte'),
    quiet: of('--dv-texte-3'),
    string: of('--color-code-chaine'),
    number: of('--color-code-nombre'),
    keyword: of('--dv-texte'),
    tag: of('--color-code-fonction'),
    key: of('--color-code-cle'),
    caret: of('--dv-focus'),
    bar: of('--dv-surface'),
    rule: of('--dv-trait'),
    added: of('--dv-ok'),
    removed: of('--dv-annot'),
  };
}

const PLAIN = /^(#[\da-f]{3,8}|(rgb|hsl)a?\([\d\s.,%/-]*\)|okl(ch|ab)\([\d\s.,%/-]*\))$/i;

/** The colour of a person as it came from outside; what could say more than a colour is drawn quietly. */
export function peerColour(colour: string, { quiet }: CodeColours): string {
  const plain = colour.trim();
  return PLAIN.test(plain) ? readableGround(plain) : quiet;
}

/** What reads better on this colour: the ground of the code, or its text. */
export function inkOn(colour: string, { ground, text }: CodeColours): string {
  const [dark, light] = luminance(ground) < luminance(text) ? [ground, text] : [text, ground];
  const own = luminance(hexOf(colour)) + 0.05;
  return own / 0.05 > 1.05 / own ? dark : light;
}

const luminance = (hex: string) => luminanceOf(hex.slice(1));

function hexOf(colour: string): string {
  const hex = /^\s*(#[\da-f]{6})/i.exec(colour)?.[1];
  if (hex) return hex;
  const pixel = new OffscreenCanvas(1, 1).getContext('2d');
  if (!pixel) return '#808080';
  pixel.fillStyle = colour;
  pixel.fillRect(0, 0, 1, 1);
  const [red = 0, green = 0, blue = 0] = pixel.getImageData(0, 0, 1, 1).data;
  return `#${[red, green, blue].map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}
