/** A family of letters that we serve in place of fonts that documents name. */
export interface Family {
  /** What its files call themselves. */
  name: string;
  /** The fonts that it stands for. People are offered the first one. */
  serves: readonly string[];
  letters: 'western' | 'signs' | 'arabic' | 'hebrew' | 'korean' | 'emoji';
  /** Regular, bold, italic and bold italic, in the packages that they come from. */
  faces: readonly string[];
}

/** Serves the empty name, and all that nobody knows. */
export const FALLBACK = 'Arimo';

const GOOGLE = '@expo-google-fonts';
const faces = (folder: string, name: string) =>
  ['400Regular', '700Bold', '400Regular_Italic', '700Bold_Italic'].map(
    (face) => `${GOOGLE}/${folder}/${face}/${name}_${face}.ttf`,
  );
const deJaVu = (...styles: string[]) =>
  styles.map((style) => `dejavu-fonts-ttf/ttf/DejaVuSans${style}.ttf`);

export const FAMILIES: readonly Family[] = [
  // As wide as the fonts that they serve, letter by letter: lines break in the same places.
  {
    name: FALLBACK,
    serves: ['Arial', 'Helvetica', 'Helvetica Neue', 'Liberation Sans', 'Nimbus Sans'],
    letters: 'western',
    faces: faces('arimo', 'Arimo'),
  },
  {
    name: 'Tinos',
    serves: ['Times New Roman', 'Times', 'Liberation Serif', 'Nimbus Roman'],
    letters: 'western',
    faces: faces('tinos', 'Tinos'),
  },
  {
    name: 'Cousine',
    serves: ['Courier New', 'Courier', 'Liberation Mono', 'Consolas', 'Menlo'],
    letters: 'western',
    faces: faces('cousine', 'Cousine'),
  },
  {
    // Cut from a font that keeps its name for itself.
    name: 'Dovrane Sans',
    serves: ['Calibri', 'Calibri Light', 'Carlito', 'Candara', 'Corbel'],
    letters: 'western',
    faces: faces('carlito', 'Carlito'),
  },
  // Near to them.
  {
    name: 'Caladea',
    serves: ['Cambria', 'Cambria Math', 'Constantia'],
    letters: 'western',
    faces: faces('caladea', 'Caladea'),
  },
  {
    name: 'Gelasio',
    serves: ['Georgia', 'Garamond', 'Book Antiqua', 'Palatino Linotype'],
    letters: 'western',
    faces: faces('gelasio', 'Gelasio'),
  },
  {
    name: 'DejaVu Sans',
    serves: ['Verdana', 'Lucida Sans Unicode'],
    letters: 'western',
    faces: deJaVu('', '-Bold', '-Oblique', '-BoldOblique'),
  },
  // What the others lack; a text asks for these by its letters.
  { name: 'Dovrane Signs', serves: [], letters: 'signs', faces: deJaVu('') },
  {
    name: 'Noto Naskh Arabic',
    serves: [],
    letters: 'arabic',
    faces: ['400Regular', '700Bold'].map(
      (face) => `${GOOGLE}/noto-naskh-arabic/${face}/NotoNaskhArabic_${face}.ttf`,
    ),
  },
  {
    name: 'Arimo Hebrew',
    serves: [],
    letters: 'hebrew',
    faces: faces('arimo', 'Arimo').slice(0, 2),
  },
  {
    name: 'Noto Sans KR',
    serves: ['Malgun Gothic', 'Batang'],
    letters: 'korean',
    faces: [`${GOOGLE}/noto-sans-kr/400Regular/NotoSansKR_400Regular.ttf`],
  },
  {
    name: 'Twemoji',
    serves: ['Segoe UI Emoji', 'Apple Color Emoji'],
    letters: 'emoji',
    faces: ['twemoji-colr-font/twemoji.woff2'],
  },
];

/** A family that graphics are set in. Office files neither offer nor get it, since other programs lack it. */
export interface GraphicFamily {
  /** What graphics call it. */
  name: string;
  /** What its files call themselves: some fonts keep their names for what nobody has cut. */
  inside: string;
  /** What stands in while it is on the way, or where it is missing. */
  like: 'serif' | 'monospace' | 'sans-serif';
  /** Where it comes from, with its licence. */
  source: string;
  faces: readonly GraphicFace[];
}

export interface GraphicFace {
  weight: number;
  italic: boolean;
  /** In the package. */
  file: string;
}

/** The weights that graphics ask for: 700 for bold, 500 for all else, or what comes nearest to it. */
const graphicFaces = (name: string, regular = '500Medium', slants = ['', '_Italic']) =>
  slants.flatMap((slant) =>
    [regular, '700Bold'].map((weight) => ({
      weight: Number.parseInt(weight, 10),
      italic: slant !== '',
      file: `${weight}${slant}/${name}_${weight}${slant}.ttf`,
    })),
  );

export const GRAPHIC_FAMILIES: readonly GraphicFamily[] = [
  {
    name: 'Inter',
    inside: 'Inter',
    like: 'sans-serif',
    source: `${GOOGLE}/inter`,
    faces: graphicFaces('Inter'),
  },
  {
    name: 'Space Grotesk',
    inside: 'Space Grotesk',
    like: 'sans-serif',
    source: `${GOOGLE}/space-grotesk`,
    // Browsers slant its letters by themselves.
    faces: graphicFaces('SpaceGrotesk', '500Medium', ['']),
  },
  {
    name: 'Playfair Display',
    inside: 'Dovrane Headline',
    like: 'serif',
    source: `${GOOGLE}/playfair-display`,
    faces: graphicFaces('PlayfairDisplay'),
  },
  {
    name: 'Lora',
    inside: 'Dovrane Serif',
    like: 'serif',
    source: `${GOOGLE}/lora`,
    faces: graphicFaces('Lora'),
  },
  {
    name: 'Crimson Text',
    inside: 'Crimson Text',
    like: 'serif',
    source: `${GOOGLE}/crimson-text`,
    faces: graphicFaces('CrimsonText', '400Regular'),
  },
  {
    name: 'JetBrains Mono',
    inside: 'JetBrains Mono',
    like: 'monospace',
    source: `${GOOGLE}/jetbrains-mono`,
    faces: graphicFaces('JetBrainsMono'),
  },
  {
    name: 'IBM Plex Mono',
    inside: 'Dovrane Mono',
    like: 'monospace',
    source: `${GOOGLE}/ibm-plex-mono`,
    faces: graphicFaces('IBMPlexMono'),
  },
];
