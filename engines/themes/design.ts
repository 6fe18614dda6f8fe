/** What styles tell apart, besides colours and fonts. */
export interface ThemeDesign {
  density: 'balanced' | 'compact' | 'airy';
  radiusScale: 'soft' | 'sharp' | 'round';
  surfaceStyle: 'flat' | 'outlined' | 'raised';
  imageStyle: 'framed' | 'plain' | 'mounted';
  titleStyle: 'classic' | 'capitals' | 'underlined';
  accentStyle: 'line' | 'block' | 'none';
  /** The same for each family of pages. */
  families: {
    opening: { composition: 'centred' | 'aside' | 'banner'; titleScale: 'usual' | 'large' };
    content: { textPanel: 'plain' | 'card'; imageTreatment: 'natural' | 'muted' };
    rich: { cardStyle: 'outlined' | 'filled' };
    media: { frameStyle: 'plain' | 'bordered' | 'mounted' };
    interactive: { controlStyle: 'filled' | 'outlined' };
    quiz: { layout: 'stacked' | 'paired'; optionStyle: 'boxed' | 'ruled' };
    closing: { composition: 'centred' | 'banner' };
  };
}

/** How things are built in a theme, whatever their colours. */
export interface ThemeMake {
  /** In pixels. */
  borderRadius: number;
  /** Of cards, as styles write it. */
  shadow: string;
  design: ThemeDesign;
}

/** Sober and clear. */
const CALM: ThemeMake = {
  borderRadius: 8,
  shadow: '0 1px 3px rgba(0,0,0,0.12)',
  design: {
    density: 'balanced',
    radiusScale: 'soft',
    surfaceStyle: 'raised',
    imageStyle: 'framed',
    titleStyle: 'classic',
    accentStyle: 'line',
    families: {
      opening: { composition: 'aside', titleScale: 'usual' },
      content: { textPanel: 'plain', imageTreatment: 'natural' },
      rich: { cardStyle: 'outlined' },
      media: { frameStyle: 'bordered' },
      interactive: { controlStyle: 'filled' },
      quiz: { layout: 'stacked', optionStyle: 'boxed' },
      closing: { composition: 'centred' },
    },
  },
};

/** As printed on paper. */
const BOOKISH: ThemeMake = {
  borderRadius: 3,
  shadow: '0 1px 2px rgba(0,0,0,0.08)',
  design: {
    density: 'airy',
    radiusScale: 'sharp',
    surfaceStyle: 'outlined',
    imageStyle: 'mounted',
    titleStyle: 'underlined',
    accentStyle: 'line',
    families: {
      opening: { composition: 'centred', titleScale: 'large' },
      content: { textPanel: 'plain', imageTreatment: 'muted' },
      rich: { cardStyle: 'outlined' },
      media: { frameStyle: 'mounted' },
      interactive: { controlStyle: 'outlined' },
      quiz: { layout: 'stacked', optionStyle: 'ruled' },
      closing: { composition: 'centred' },
    },
  },
};

/** Nothing that isn't needed. */
const BARE: ThemeMake = {
  borderRadius: 4,
  shadow: 'none',
  design: {
    density: 'airy',
    radiusScale: 'soft',
    surfaceStyle: 'flat',
    imageStyle: 'plain',
    titleStyle: 'classic',
    accentStyle: 'none',
    families: {
      opening: { composition: 'aside', titleScale: 'usual' },
      content: { textPanel: 'plain', imageTreatment: 'natural' },
      rich: { cardStyle: 'outlined' },
      media: { frameStyle: 'plain' },
      interactive: { controlStyle: 'outlined' },
      quiz: { layout: 'stacked', optionStyle: 'ruled' },
      closing: { composition: 'centred' },
    },
  },
};

/** Like a poster. */
const LOUD: ThemeMake = {
  borderRadius: 0,
  shadow: '5px 5px 0 rgba(0,0,0,0.9)',
  design: {
    density: 'compact',
    radiusScale: 'sharp',
    surfaceStyle: 'raised',
    imageStyle: 'framed',
    titleStyle: 'capitals',
    accentStyle: 'block',
    families: {
      opening: { composition: 'banner', titleScale: 'large' },
      content: { textPanel: 'plain', imageTreatment: 'natural' },
      rich: { cardStyle: 'filled' },
      media: { frameStyle: 'bordered' },
      interactive: { controlStyle: 'filled' },
      quiz: { layout: 'paired', optionStyle: 'boxed' },
      closing: { composition: 'banner' },
    },
  },
};

/** Round and cheerful. */
const LIGHT_HEARTED: ThemeMake = {
  borderRadius: 16,
  shadow: '0 4px 12px rgba(0,0,0,0.14)',
  design: {
    density: 'balanced',
    radiusScale: 'round',
    surfaceStyle: 'raised',
    imageStyle: 'plain',
    titleStyle: 'classic',
    accentStyle: 'block',
    families: {
      opening: { composition: 'banner', titleScale: 'large' },
      content: { textPanel: 'card', imageTreatment: 'natural' },
      rich: { cardStyle: 'filled' },
      media: { frameStyle: 'plain' },
      interactive: { controlStyle: 'filled' },
      quiz: { layout: 'paired', optionStyle: 'boxed' },
      closing: { composition: 'banner' },
    },
  },
};

const MAKES: Readonly<Record<string, ThemeMake>> = {
  academic: BOOKISH,
  almanac: BOOKISH,
  arcade: { ...LOUD, shadow: '0 0 14px rgba(255,148,226,0.35)' },
  archive: { ...BOOKISH, borderRadius: 0 },
  bauhaus: { ...LOUD, shadow: 'none' },
  blog: CALM,
  boardGame: LIGHT_HEARTED,
  botanical: { ...BOOKISH, borderRadius: 10 },
  brutalist: LOUD,
  creative: LIGHT_HEARTED,
  dark: { ...CALM, shadow: '0 2px 6px rgba(0,0,0,0.5)' },
  dovrane: { ...CALM, borderRadius: 10 },
  editorial: { ...BOOKISH, borderRadius: 0, shadow: 'none' },
  federal: { ...CALM, borderRadius: 4 },
  memo: { ...BARE, borderRadius: 2 },
  midnight: { ...BOOKISH, shadow: '0 2px 8px rgba(0,0,0,0.5)' },
  minimal: BARE,
  nature: { ...LIGHT_HEARTED, borderRadius: 12 },
  playful: LIGHT_HEARTED,
  risograph: { ...LOUD, borderRadius: 2, shadow: '3px 3px 0 rgba(10,95,180,0.35)' },
  sienna: { ...BOOKISH, borderRadius: 6 },
};

export const makeOf = (theme: string): ThemeMake => MAKES[theme] ?? CALM;
