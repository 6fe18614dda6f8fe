import { iconStyleOf } from '../icons/iconStyles.ts';
import { makeOf } from './design.ts';
import type { Theme } from './theme.ts';

interface Look {
  /** Of headings and of text. */
  fonts: [heading: string, body: string];
  /** The main colour, a lighter and a darker one. */
  primary: [string, string, string];
  /** What stands beside it, and what catches the eye. */
  others: [secondary: string, accent: string];
  /** Behind everything, behind what stands out from it, and around that. */
  ground: [background: string, surface: string, border: string];
  /** Text, quieter text, and text on the main colour. */
  ink: [text: string, light: string, inverse: string];
  palettes?: Theme['palettes'];
}

const ON_LIGHT = { success: '#1b6e3c', error: '#b3261e', warning: '#8a5300', info: '#1f5fa8' };
const ON_DARK = { success: '#6fd08f', error: '#ff9a8f', warning: '#f2c057', info: '#8cc2ff' };

function themeOf(id: string, look: Look, signals: typeof ON_LIGHT): Theme {
  const [primary, primaryLight, primaryDark] = look.primary;
  const [secondary, accent] = look.others;
  const [background, surface, border] = look.ground;
  const [text, textLight, textInverse] = look.ink;
  const [heading, body] = look.fonts;
  const { icons } = iconStyleOf(id);
  const main = { primary, primaryLight, primaryDark, secondary, accent };
  const rest = { background, surface, border, text, textLight, textInverse };
  return {
    id,
    colors: { ...main, ...rest, ...signals },
    fonts: { heading, body, mono: 'Courier New' },
    ...makeOf(id),
    ...(icons && { icons: { icons } }),
    ...(look.palettes && { palettes: look.palettes }),
  };
}

/** For documents that name no look. */
const CORPORATE: Look = {
  fonts: ['Calibri', 'Calibri'],
  primary: ['#1d4f91', '#5a86bf', '#12335f'],
  others: ['#4a6076', '#b8500c'],
  ground: ['#ffffff', '#f3f6fa', '#c9d3df'],
  ink: ['#16202c', '#48566a', '#ffffff'],
  palettes: [
    {
      id: 'forest',
      colors: { primary: '#22603f', primaryLight: '#5f967a', primaryDark: '#133b26' },
    },
    {
      id: 'plum',
      colors: { primary: '#6a2c70', primaryLight: '#9c67a1', primaryDark: '#431a47' },
    },
  ],
};

const LIGHT: Record<string, Look> = {
  academic: {
    fonts: ['Times New Roman', 'Times New Roman'],
    primary: ['#6b1f2a', '#a34a57', '#47121a'],
    others: ['#3f4f63', '#80601a'],
    ground: ['#fffdf8', '#f5f0e4', '#d8cfba'],
    ink: ['#221c18', '#5c5148', '#ffffff'],
  },
  almanac: {
    fonts: ['Georgia', 'Cambria'],
    primary: ['#2f5d50', '#5f8f81', '#1d3d34'],
    others: ['#7a4a21', '#9c4713'],
    ground: ['#fbf6e9', '#f1e8d0', '#d6c7a1'],
    ink: ['#2a251b', '#5e5440', '#ffffff'],
  },
  archive: {
    fonts: ['Courier New', 'Georgia'],
    primary: ['#4a4436', '#7d755f', '#2e2a20'],
    others: ['#6d5a3a', '#96401f'],
    ground: ['#f6f2e8', '#eae3d2', '#cbc0a6'],
    ink: ['#26231b', '#5a5341', '#ffffff'],
  },
  bauhaus: {
    fonts: ['Arial', 'Arial'],
    primary: ['#c1272d', '#e2696d', '#8a171c'],
    others: ['#1c4e9c', '#7d5000'],
    ground: ['#ffffff', '#f4f1ea', '#1a1a1a'],
    ink: ['#151515', '#4c4a46', '#ffffff'],
  },
  blog: {
    fonts: ['Georgia', 'Calibri'],
    primary: ['#0f6b73', '#4a9aa1', '#084449'],
    others: ['#5b5f97', '#c0392b'],
    ground: ['#ffffff', '#f2f7f7', '#cfdddd'],
    ink: ['#1d2527', '#526064', '#ffffff'],
  },
  boardGame: {
    fonts: ['Verdana', 'Calibri'],
    primary: ['#1f6b3a', '#58a173', '#114324'],
    others: ['#a8321f', '#8f5a00'],
    ground: ['#f3ecd8', '#fffaf0', '#cdbd92'],
    ink: ['#2b2314', '#5d5138', '#ffffff'],
  },
  botanical: {
    fonts: ['Georgia', 'Calibri'],
    primary: ['#3c6132', '#74996a', '#243e1d'],
    others: ['#7c5b2e', '#a8436a'],
    ground: ['#f9fbf4', '#ecf2e1', '#c6d4b4'],
    ink: ['#1f2a1a', '#4f5f46', '#ffffff'],
  },
  brutalist: {
    fonts: ['Arial', 'Courier New'],
    primary: ['#000000', '#4d4d4d', '#000000'],
    others: ['#3a3a3a', '#c81e00'],
    ground: ['#ffffff', '#ebebeb', '#000000'],
    ink: ['#000000', '#404040', '#ffffff'],
  },
  corporate: CORPORATE,
  creative: {
    fonts: ['Verdana', 'Verdana'],
    primary: ['#8a2be2', '#b57bee', '#5a189a'],
    others: ['#00707a', '#c2185b'],
    ground: ['#fffefe', '#f7f0fd', '#dcc8ef'],
    ink: ['#231531', '#5d4d6d', '#ffffff'],
  },
  editorial: {
    fonts: ['Georgia', 'Georgia'],
    primary: ['#1a1a1a', '#5c5c5c', '#000000'],
    others: ['#6b6256', '#b3261e'],
    ground: ['#fffefb', '#f4f1ea', '#d5cfc3'],
    ink: ['#191817', '#57534d', '#ffffff'],
  },
  federal: {
    fonts: ['Cambria', 'Arial'],
    primary: ['#1b2f5b', '#566a99', '#0f1c3a'],
    others: ['#5a6675', '#a3212b'],
    ground: ['#ffffff', '#f1f3f7', '#c3cad6'],
    ink: ['#141a26', '#4a5362', '#ffffff'],
  },
  dovrane: {
    fonts: ['Georgia', 'Calibri'],
    primary: ['#8a5100', '#bf8a3d', '#573300'],
    others: ['#3d5a6c', '#a6402a'],
    ground: ['#fdfaf5', '#f4ecdf', '#dccdb4'],
    ink: ['#241d14', '#5f5344', '#ffffff'],
  },
  memo: {
    fonts: ['Courier New', 'Arial'],
    primary: ['#7a5c00', '#b3943a', '#4d3a00'],
    others: ['#4f5b66', '#b23a48'],
    ground: ['#fffbe6', '#fff3bf', '#e3d08a'],
    ink: ['#2a2614', '#5e5632', '#ffffff'],
  },
  minimal: {
    fonts: ['Arial', 'Arial'],
    primary: ['#333a44', '#737c89', '#1b2027'],
    others: ['#6a717c', '#2563a8'],
    ground: ['#ffffff', '#f7f8f9', '#dfe2e6'],
    ink: ['#1c1f24', '#5a616b', '#ffffff'],
  },
  nature: {
    fonts: ['Calibri', 'Calibri'],
    primary: ['#2d6a4f', '#6ba58a', '#1b4332'],
    others: ['#40647a', '#a1560f'],
    ground: ['#fbfdf9', '#e9f3ec', '#bdd6c6'],
    ink: ['#17251e', '#475b50', '#ffffff'],
  },
  playful: {
    fonts: ['Verdana', 'Calibri'],
    primary: ['#c2255c', '#e9749b', '#871840'],
    others: ['#1864ab', '#7d5a00'],
    ground: ['#fffdf5', '#fff0f4', '#f3c5d3'],
    ink: ['#2b1a22', '#694a57', '#ffffff'],
  },
  risograph: {
    fonts: ['Arial', 'Cambria'],
    primary: ['#0a5fb4', '#5b9ad6', '#063d75'],
    others: ['#007058', '#b5264c'],
    ground: ['#f7f3ea', '#ece5d5', '#cfc5ae'],
    ink: ['#1d2340', '#505572', '#ffffff'],
  },
  sienna: {
    fonts: ['Cambria', 'Calibri'],
    primary: ['#a0451f', '#cc8160', '#6b2c12'],
    others: ['#5b6044', '#8a6100'],
    ground: ['#fdf8f3', '#f6e9de', '#e0c7b3'],
    ink: ['#2c1c14', '#664f42', '#ffffff'],
    palettes: [
      {
        id: 'olive',
        colors: { primary: '#5a6325', primaryLight: '#929b5c', primaryDark: '#393f15' },
      },
    ],
  },
  training: {
    fonts: ['Arial', 'Calibri'],
    primary: ['#0b6e6e', '#4fa3a3', '#064646'],
    others: ['#48566a', '#b8500c'],
    ground: ['#ffffff', '#eef7f7', '#bfd9d9'],
    ink: ['#13262a', '#465c61', '#ffffff'],
  },
};

const DARK: Record<string, Look> = {
  arcade: {
    fonts: ['Courier New', 'Verdana'],
    primary: ['#ff94e2', '#ffbdee', '#c73fa2'],
    others: ['#5ce1e6', '#ffe45e'],
    ground: ['#140f2d', '#221a47', '#4a3d87'],
    ink: ['#f4f0ff', '#c3b8e8', '#140f2d'],
  },
  dark: {
    fonts: ['Calibri', 'Calibri'],
    primary: ['#8dbcff', '#bbd7ff', '#4d8fe6'],
    others: ['#9aa7b8', '#ffb35c'],
    ground: ['#15181d', '#21262e', '#3c4552'],
    ink: ['#f1f4f8', '#b4bfcc', '#10151c'],
  },
  midnight: {
    fonts: ['Cambria', 'Calibri'],
    primary: ['#e3b863', '#f2d8a2', '#b98d36'],
    others: ['#8fa3d1', '#f08a6c'],
    ground: ['#0d1530', '#182247', '#38477d'],
    ink: ['#f3f1ea', '#bcc3da', '#0d1530'],
  },
};

export const corporate = themeOf('corporate', CORPORATE, ON_LIGHT);

/** The looks that presentations name. */
export const THEMES: Readonly<Record<string, Theme>> = Object.fromEntries(
  [
    ...Object.entries(LIGHT).map(([id, look]) => themeOf(id, look, ON_LIGHT)),
    ...Object.entries(DARK).map(([id, look]) => themeOf(id, look, ON_DARK)),
  ].map((theme) => [theme.id, theme]),
);
