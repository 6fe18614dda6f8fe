import { textIn, recordIn } from '../../lessons/kinds/members.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { resolveThemeRef } from '../../themes/findTheme.ts';
import type { Theme } from '../../themes/theme.ts';
import { corporate } from '../../themes/themes.ts';
import { readSlide, type CompositionSlide } from './readSlide.ts';

/** The file in which a presentation is laid out as objects on a canvas. */
export interface Composition {
  title: string;
  theme: Theme;
  canvas: { w: number; h: number };
  slides: CompositionSlide[];
  /** What else the file says: variables, rules. */
  rest: Readonly<Record<string, unknown>>;
}

const USUAL = { w: 1920, h: 1080 };
const LARGEST = 20_000;

/** Throws `UnreadableFile` for what holds no such slides. */
export function readComposition(value: unknown, tell: (wrong: string) => void): Composition {
  const { meta, visual_style, palette_id, canvas, slides, ...rest } = recordIn(value);
  if (!Array.isArray(slides)) throw new UnreadableFile('incomplete', 'no slides');
  const [width, height] = ['width', 'height'].map((name) => Number(recordIn(canvas)[name]));
  const isSize = (length = 0) => length >= 1 && length <= LARGEST;
  const size = isSize(width) && isSize(height) ? { w: width ?? 0, h: height ?? 0 } : USUAL;
  return {
    title: textIn(recordIn(meta)['title'], 'Presentation'),
    theme: themeOf(visual_style, palette_id),
    canvas: size,
    slides: slides.map((slide, index) => {
      if (!Array.isArray(recordIn(slide)['objects'])) {
        throw new UnreadableFile('incomplete', `slide ${index + 1} has no objects`);
      }
      const told = (wrong: string) => tell(`slide ${index + 1}, ${wrong}`);
      return readSlide(slide, { index, canvas: size, tell: told });
    }),
    rest,
  };
}

/** A theme of its own may lack something, or hold what is no colour. */
function themeOf(style: unknown, palette: unknown): Theme {
  const paletteId = typeof palette === 'string' ? palette : undefined;
  const own = recordIn(style);
  if (own['colors'] === undefined) {
    const id = typeof style === 'string' ? style : textIn(own['id']);
    return resolveThemeRef(id || corporate.id, paletteId) ?? corporate;
  }
  const kept = <Usual extends object>(usual: Usual, given: unknown): Usual => {
    const texts = Object.entries(recordIn(given)).filter(
      ([name, value]) => Object.hasOwn(usual, name) && typeof value === 'string' && value !== '',
    );
    return { ...usual, ...Object.fromEntries(texts) };
  };
  return {
    ...corporate,
    id: textIn(own['id'], corporate.id),
    colors: kept(corporate.colors, own['colors']),
    fonts: kept(corporate.fonts, own['fonts']),
  };
}
