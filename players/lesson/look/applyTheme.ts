import { loadThemeFonts } from '@dovrane/engines/fonts/loadThemeFonts.ts';
import './design.css';
import './lesson.css';
import { deriveThemeTokens, getTheme, type ThemeTokens } from './themeTokens.ts';

type Text = Exclude<keyof ThemeTokens, 'kcDark'>;

const PROPERTIES: readonly (readonly [property: string, token: Text])[] = [
  ['--dv-old-primary', 'primary'],
  ['--dv-old-primary-light', 'primaryLight'],
  ['--dv-old-primary-dark', 'primaryDark'],
  ['--dv-old-link', 'linkInk'],
  ['--dv-old-primary-ink', 'primaryInk'],
  ['--dv-old-accent', 'accent'],
  ['--dv-old-accent-ink', 'accentInk'],
  ['--dv-old-secondary', 'secondary'],
  ['--dv-old-secondary-ink', 'secondaryInk'],
  ['--dv-old-surface', 'surface'],
  ['--dv-old-surface-alt', 'background'],
  ['--dv-old-background', 'background'],
  ['--dv-old-surface-muted', 'surfaceMuted'],
  ['--dv-old-kc-surface', 'kcSurface'],
  ['--dv-old-kc-ink', 'kcInk'],
  ['--dv-old-text', 'text'],
  ['--dv-old-text-secondary', 'textLight'],
  ['--dv-old-text-muted', 'textMuted'],
  ['--dv-old-text-inverse', 'textInverse'],
  ['--dv-old-border', 'border'],
  ['--dv-old-border-strong', 'borderStrong'],
  ['--dv-old-success', 'success'],
  ['--dv-old-success-ink', 'successInk'],
  ['--dv-old-error', 'error'],
  ['--dv-old-warning', 'warning'],
  ['--dv-old-info', 'info'],
  // What older lessons call them.
  ['--color-old-surface', 'surface'],
  ['--color-surface-alt', 'background'],
  ['--color-background', 'background'],
  ['--color-surface-muted', 'surfaceMuted'],
  ['--color-text', 'text'],
  ['--color-text-secondary', 'textLight'],
  ['--color-text-muted', 'textMuted'],
  ['--color-border', 'border'],
  ['--color-border-strong', 'borderStrong'],
  ['--color-success', 'success'],
  ['--color-error', 'error'],
  ['--color-warning', 'warning'],
  ['--color-info', 'info'],
  ['--dv-old-radius', 'radiusBlock'],
  ['--dv-old-radius-block', 'radiusBlock'],
  ['--dv-old-radius-card', 'radiusCard'],
  ['--dv-old-radius-button', 'radiusButton'],
  ['--dv-old-shadow-card', 'shadowCard'],
  ['--dv-old-shadow-card-hover', 'shadowCardHover'],
  ['--dv-old-shadow-elevated', 'shadowElevated'],
  ['--shadow-card', 'shadowCard'],
  ['--shadow-card-hover', 'shadowCardHover'],
  ['--shadow-elevated', 'shadowElevated'],
  ['--dv-old-font-heading', 'fontHeading'],
  ['--dv-old-font-body', 'fontBody'],
  ['--dv-old-font-mono', 'fontMono'],
  ['--font-heading', 'fontHeading'],
  ['--font-body', 'fontBody'],
  ['--font-mono', 'fontMono'],
];

/** Writes a theme on an element: all that is drawn in it takes its look from there. */
export function applyTheme(element: HTMLElement, themeId?: string, palette?: string): void {
  const theme = getTheme(themeId);
  const tokens = deriveThemeTokens(theme, palette);
  const { heading, body, mono } = theme.fonts;
  loadThemeFonts([heading, body, mono].filter(Boolean), element.ownerDocument);
  for (const [property, token] of PROPERTIES) element.style.setProperty(property, tokens[token]);
  shadeRamp(element, '--dv-old-primary', tokens.primary);
  shadeRamp(element, '--dv-old-accent', tokens.accent, 700);

  const { density, radiusScale, surfaceStyle, imageStyle, titleStyle, accentStyle, families } =
    theme.design;
  const { opening, content, rich, media, interactive, quiz, closing } = families;
  const attributes = {
    theme: theme.id,
    density,
    radius: radiusScale,
    surface: surfaceStyle,
    image: imageStyle,
    title: titleStyle,
    accent: accentStyle,
    opening: opening.composition,
    'opening-scale': opening.titleScale,
    'content-panel': content.textPanel,
    'content-image': content.imageTreatment,
    'rich-card': rich.cardStyle,
    'media-frame': media.frameStyle,
    interactive: interactive.controlStyle,
    'quiz-layout': quiz.layout,
    'quiz-option': quiz.optionStyle,
    closing: closing.composition,
  };
  for (const [name, value] of Object.entries(attributes)) {
    element.setAttribute(`data-dv-${name}`, value);
  }
}

/** How much of the colour is in each shade, and what it is mixed with. */
const SHADES: readonly (readonly [step: number, percent: number, other: string])[] = [
  [50, 7, 'white'],
  [100, 14, 'white'],
  [200, 28, 'white'],
  [300, 48, 'white'],
  [400, 70, 'white'],
  [500, 100, ''],
  [600, 85, 'black'],
  [700, 70, 'black'],
  [800, 55, 'black'],
  [900, 40, 'black'],
];

function shadeRamp({ style }: HTMLElement, name: string, colour: string, top = 900): void {
  for (const [step, percent, other] of SHADES) {
    if (step > top) return;
    const shade = other ? `color-mix(in srgb, ${colour} ${percent}%, ${other})` : colour;
    style.setProperty(`${name}-${step}`, shade);
    style.setProperty(`${name.replace('--dv-old-', '--color-')}-${step}`, shade);
  }
}
