import { luminanceOf } from '@dovrane/ui/colours/readableInk.ts';

/** What the author of a question says of its look. */
export type ObjectVisualStyle = Readonly<Record<string, string | number | undefined>> | undefined;

interface Colour {
  /** Red, green and blue, up to 255. */
  channels: readonly number[];
  alpha: number;
}

export function parseCssColor(colour: string): Colour | undefined {
  const written = /^rgba?\((.+)\)$/i.exec(colour.trim())?.[1];
  if (written !== undefined) {
    const parts = written.split(/[\s,/]+/).map(Number);
    const isRead = parts.length >= 3 && parts.length <= 4 && parts.every(Number.isFinite);
    return isRead ? { channels: parts.slice(0, 3), alpha: parts[3] ?? 1 } : undefined;
  }
  const digits = /^#?([\da-f]{3}|[\da-f]{6})$/i.exec(colour.trim())?.[1];
  if (digits === undefined) return undefined;
  const long = digits.length === 3 ? digits.replaceAll(/./g, '$&$&') : digits;
  return { channels: [0, 2, 4].map((at) => Number.parseInt(long.slice(at, at + 2), 16)), alpha: 1 };
}

const luminance = ({ channels }: Colour) =>
  luminanceOf(
    channels
      .map((one) =>
        Math.round(Math.min(255, Math.max(0, one)))
          .toString(16)
          .padStart(2, '0'),
      )
      .join(''),
  );

const laidOver = (colour: Colour, ground: Colour): Colour => ({
  channels: colour.channels.map(
    (one, at) => one * colour.alpha + (ground.channels[at] ?? 255) * (1 - colour.alpha),
  ),
  alpha: 1,
});

function contrast(one: Colour, other: Colour): number {
  const [light = 0, dark = 0] = [luminance(one), luminance(other)].toSorted((a, b) => b - a);
  return (light + 0.05) / (dark + 0.05);
}

const WHITE: Colour = { channels: [255, 255, 255], alpha: 1 };
const READABLE = 4.5;

export const isLight = (colour: string): boolean => {
  const read = parseCssColor(colour);
  return read === undefined || luminance(laidOver(read, WHITE)) > 0.4;
};

/** The colours of a theme by the names of their properties. */
type Properties = Readonly<Record<string, string>>;

/** "var(--a, b)" is what the theme has for it, else b. */
function worked(colour: string, theme: Properties, depth = 0): string {
  const [, name = '', other] = /^var\(\s*(--[\w-]+)\s*(?:,\s*(.+))?\)$/.exec(colour.trim()) ?? [];
  // Properties may name each other.
  return name && depth < 4 ? worked(theme[name] ?? other ?? '', theme, depth + 1) : colour;
}

/** Letters of that colour, if one can read them on what lies behind them, which may let others through. */
export function readable(
  ink: string,
  grounds: readonly string[],
  theme: Properties,
  others = ['#1e293b', '#f8fafc', '#000000'],
): string {
  const written = parseCssColor(worked(ink, theme));
  const read = grounds.map((ground) => parseCssColor(worked(ground, theme)));
  // What can't be reckoned with, such as a gradient, is left to its author.
  if (!written || read.some((one) => one === undefined)) return ink;
  const ground = read.reduce<Colour>((below, one) => (one ? laidOver(one, below) : below), WHITE);
  if (contrast(laidOver(written, ground), ground) >= READABLE) return ink;
  const found = others.find((other) => contrast(parseCssColor(other) ?? WHITE, ground) >= READABLE);
  return found ?? '#000000';
}

const QUIET = ['#475569', '#cbd5e1', '#1e293b', '#f8fafc'];
/** What says right and wrong, on light grounds and on dark ones. */
const SIGNALS = { success: ['#1b6e3c', '#6fd08f'], error: ['#b3261e', '#ff9a8f'] };

/** The colour in which a theme says right or wrong, where it can be read on that ground. */
export const signalOn = (signal: keyof typeof SIGNALS, ground: string, theme: Properties): string =>
  readable(`var(--dv-old-${signal})`, [ground], theme, SIGNALS[signal]);

/** Their letters are small for their size. */
const SMALL_LETTERS = /amatic|caveat|dancing script|kalam|patrick hand|shadows into light/i;

/** The properties that questions and cards are painted with. */
export function interactiveStyleVars(
  style: ObjectVisualStyle = {},
  theme: Properties = {},
): Record<string, string> {
  const text = (name: string, usual: string) => {
    const value = style[name];
    return value === undefined || value === '' ? usual : String(value);
  };
  const length = (name: string, usual: string, least = 0) => {
    const value = style[name];
    return typeof value === 'number' ? `${Math.max(least, value)}px` : (value ?? usual);
  };
  const families = `${text('fontFamily', '')} ${text('headingFontFamily', '')}`;
  const factor = SMALL_LETTERS.test(families) ? 1.2 : 1;
  const size = (name: string, usual: number) => `${(Number(style[name]) || usual) * factor}px`;

  const surface = text('surfaceColor', '#fff');
  const item = text('itemBackground', 'rgba(255, 255, 255, 0.78)');
  const ink = text('textColor', 'var(--dv-old-text)');
  const quiet = text('textLightColor', 'var(--dv-old-text-light)');
  const mixed = (colour: string, share: number, other = 'transparent') =>
    `color-mix(in srgb, var(--dv-old-${colour}) ${share}%, ${other})`;
  // A dark theme has no surface of its own that goes with a light card.
  const content = isLight(worked('var(--dv-old-surface)', theme))
    ? mixed('surface', 72, '#fff')
    : 'color-mix(in srgb, var(--dvi-text) 6%, var(--dvi-surface))';
  return {
    '--dvi-surface': surface,
    '--dvi-surface-border': text('surfaceBorder', mixed('border', 78)),
    '--dvi-surface-shadow': text('surfaceShadow', '0 22px 58px -42px rgba(15, 23, 42, 0.36)'),
    '--dvi-content-bg': text('contentBackground', content),
    '--dvi-item-bg': item,
    '--dvi-item-border': text('itemBorder', mixed('border', 84)),
    '--dvi-accent': text('accentColor', 'var(--dv-old-primary)'),
    '--dvi-text': readable(ink, [surface], theme),
    '--dvi-text-light': readable(quiet, [surface], theme, QUIET),
    '--dvi-field-text': readable(ink, ['#ffffff'], theme),
    '--dvi-item-text': readable(ink, [surface, item], theme),
    '--dvi-item-text-light': readable(quiet, [surface, item], theme, QUIET),
    '--dvi-text-inverse': text('inverseTextColor', 'var(--dv-old-text-inverse)'),
    '--dvi-correct': text('correctColor', signalOn('success', surface, theme)),
    '--dvi-incorrect': text('incorrectColor', signalOn('error', surface, theme)),
    '--dvi-font': text('fontFamily', 'var(--dv-old-font-body, system-ui, sans-serif)'),
    '--dvi-heading-font': text(
      'headingFontFamily',
      'var(--dv-old-font-heading, system-ui, sans-serif)',
    ),
    '--dvi-font-size': size('fontSize', 18),
    '--dvi-question-size': size('questionFontSize', 27),
    '--dvi-item-size': size('itemFontSize', 18),
    '--dvi-label-size': size('labelFontSize', 13),
    '--dvi-button-size': size('buttonFontSize', 16),
    '--dvi-button-weight': text('buttonFontWeight', '820'),
    '--dvi-radius': length('radius', 'calc(var(--dv-old-radius) + 14px)'),
    '--dvi-item-radius': length('itemRadius', 'calc(var(--dv-old-radius) + 6px)'),
    '--dvi-button-radius': length('buttonRadius', '14px'),
    '--dvi-item-min-height': length('itemMinHeight', '96px', 96),
    '--dvi-gap': length('gap', '24px', 24),
    '--dvi-padding': length('padding', '36px', 36),
    '--dvi-submit-justify': ALIGNED.get(text('submitAlign', '')) ?? 'flex-start',
  };
}

const ALIGNED = new Map([
  ['center', 'center'],
  ['right', 'flex-end'],
  ['end', 'flex-end'],
  ['stretch', 'stretch'],
]);
