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
