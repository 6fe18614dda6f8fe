import { draw, numberText, type Drawn } from '../draw/drawn.ts';
import { firstFamily } from '../fonts/fontUsage.ts';
import { alongPath, type Along } from './alongPath.ts';
import { setLetters, type FaceFor, type Letter, type Look, type Stretch } from './setLetters.ts';

/**
 * The same picture with its letters as outlines, for programs that have none of our fonts. Letters that these lack stay
 * text.
 */
export function outlineTexts(picture: Drawn, faceFor: FaceFor): Drawn {
  const paths = new Map<string, string>();
  const walk = (drawn: Drawn): Drawn => {
    const { id, d } = drawn.attributes;
    if (drawn.name === 'path' && id !== undefined && d !== undefined) paths.set(id, d);
    if (drawn.name === 'text') return outlineText(drawn, faceFor, paths);
    const children = drawn.children.map((child) =>
      typeof child === 'string' ? child : walk(child),
    );
    return { ...drawn, children };
  };
  return walk(picture);
}

const PLAIN: Look = {
  family: '',
  weight: 400,
  italic: false,
  size: 16,
  fill: '#000000',
  spacing: 0,
  raised: 0,
  underlined: false,
  struck: false,
};

function outlineText(text: Drawn, faceFor: FaceFor, paths: ReadonlyMap<string, string>): Drawn {
  const look = lookOf(text, PLAIN, faceFor);
  const anchor = text.attributes['text-anchor'];
  let y = Number(text.attributes['y'] ?? 0);
  const drawn = text.children.flatMap((child) => {
    if (typeof child === 'string') return [];
    const stretches = stretchesOf(child, look, faceFor);
    const { attributes } = child;
    if (child.name === 'textPath') {
      const path = alongPath(paths.get(attributes['href']?.slice(1) ?? '') ?? '');
      const from = (path.length * Number.parseFloat(attributes['startOffset'] ?? '0')) / 100;
      return drawAlong(stretches, path, from);
    }
    y += Number(attributes['dy'] ?? 0);
    const width = stretches.reduce((sum, one) => sum + one.width, 0);
    const shift = anchor === 'middle' ? width / 2 : anchor === 'end' ? width : 0;
    return drawLine(stretches, Number(attributes['x'] ?? 0) - shift, y);
  });
  return draw('g', {}, ...drawn);
}

function stretchesOf(drawn: Drawn, around: Look, faceFor: FaceFor): Stretch[] {
  const look = lookOf(drawn, around, faceFor);
  return drawn.children.flatMap((child) =>
    typeof child === 'string'
      ? setLetters(child, look, faceFor)
      : stretchesOf(child, look, faceFor),
  );
}

function lookOf({ attributes }: Drawn, around: Look, faceFor: FaceFor): Look {
  const number = (name: string, otherwise: number) =>
    Number.parseFloat(attributes[name] ?? '') || otherwise;
  const family = attributes['font-family'];
  const style = attributes['font-style'];
  const lines = attributes['text-decoration'] ?? '';
  const look = {
    family: family === undefined ? around.family : firstFamily(family),
    weight: number('font-weight', around.weight),
    italic: style === undefined ? around.italic : style === 'italic',
    size: number('font-size', around.size),
    fill: attributes['fill'] ?? around.fill,
    spacing: number('letter-spacing', around.spacing),
    raised: around.raised,
    underlined: around.underlined || lines.includes('underline'),
    struck: around.struck || lines.includes('line-through'),
  };
  const shift = attributes['baseline-shift'];
  if (shift === undefined) return look;
  const { ascent, descent, unitsPerEm } = faceFor(look).font.facts;
  const half = ((ascent + descent) * look.size) / unitsPerEm / 2;
  return { ...look, raised: around.raised + (shift === 'sub' ? -half : half) };
}

function drawLine(stretches: readonly Stretch[], x: number, y: number): Drawn[] {
  let next = x;
  return stretches.flatMap((stretch) => {
    const { look, letters, width, text, isOurs } = stretch;
    const start = next;
    next += width;
    const baseline = y - look.raised;
    const drawn = isOurs
      ? drawLetters(stretch, letters, ({ at }, right, up) => [start + at + right, baseline - up])
      : [draw('text', { x: start, y: baseline, ...foreign(look) }, text)];
    // As thick, as deep and as high as browsers draw them.
    const height = Math.max(1, look.size / 10);
    const { ascent, unitsPerEm } = stretch.face.font.facts;
    const tops = [
      ...(look.underlined ? [baseline + Math.ceil(height / 2)] : []),
      ...(look.struck ? [baseline - (ascent * look.size) / unitsPerEm / 3 - height / 2] : []),
    ];
    const lines = tops.map((y) => draw('rect', { x: start, y, width, height, fill: look.fill }));
    return [...drawn, ...lines];
  });
}

/** Each letter stands with its middle on the path. Where that ends, no letter is shown. */
function drawAlong(stretches: readonly Stretch[], path: Along, from: number): Drawn[] {
  let next = from;
  return stretches.flatMap((stretch) => {
    const start = next;
    next += stretch.width;
    const { look, letters, isOurs } = stretch;
    const places = new Map(
      letters.flatMap((letter) => {
        const place = path.at(start + letter.at + letter.advance / 2);
        return place ? [[letter, place]] : [];
      }),
    );
    if (!isOurs) {
      return Array.from(places, ([{ text, advance }, { x, y, angle }]) => {
        const turn = [(angle * 180) / Math.PI, x, y].map(numberText).join(' ');
        const stands = { x: x - advance / 2, y: y - look.raised, transform: `rotate(${turn})` };
        return draw('text', { ...stands, ...foreign(look) }, text);
      });
    }
    return drawLetters(stretch, [...places.keys()], (letter, right, up) => {
      const { x = 0, y = 0, angle = 0 } = places.get(letter) ?? {};
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      const [onward, down] = [right - letter.advance / 2, -up - look.raised];
      return [x + onward * cos - down * sin, y + onward * sin + down * cos];
    });
  });
}

/** Of letters that somebody else draws. */
const foreign = ({ size, weight, italic, fill }: Look) => ({
  'font-size': size,
  'font-family': 'Inter, sans-serif',
  'font-weight': weight >= 600 ? 600 : 400,
  'font-style': italic ? 'italic' : undefined,
  fill,
  'xml:space': 'preserve',
});

/** Where a point of a letter stands on the page. */
type Place = (letter: Letter, right: number, up: number) => readonly [x: number, y: number];

/** As browsers lean letters whose font has no such face. */
const LEAN = 0.25;

function drawLetters(
  { look, face: { font, slant } }: Stretch,
  letters: readonly Letter[],
  place: Place,
): Drawn[] {
  const scale = look.size / font.facts.unitsPerEm;
  const lean = slant ? LEAN : 0;
  const parts: string[] = [];
  for (const letter of letters) {
    const outline = font.outline(letter.glyph);
    if (!(outline instanceof Float32Array)) continue;
    const pointAt = (at: number) => {
      const [x = 0, up = 0] = [outline[at], outline[at + 1]];
      const right = (x + lean * up) * scale + letter.right;
      return place(letter, right, up * scale + letter.up)
        .map(numberText)
        .join(' ');
    };
    for (let at = 0; at < outline.length; at += 6) {
      const goesOn = outline[at] === outline[at - 2] && outline[at + 1] === outline[at - 1];
      if (!goesOn) parts.push(`M${pointAt(at)}`);
      parts.push(`Q${pointAt(at + 2)} ${pointAt(at + 4)}`);
    }
  }
  if (parts.length === 0) return [];
  return [draw('path', { d: parts.join(''), fill: look.fill })];
}
