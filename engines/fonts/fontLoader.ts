import { fetchPackageFile, packageFileBytes } from './packageFiles.ts';

declare global {
  /** Where the folder of the fonts lies; the page that shows documents or decks says it. */
  var __DV_FONT_BASE: string | undefined;
  /** The font files that are there, when not all are. */
  var __DV_FONT_FILES: unknown;
}

export interface FontCatalogue {
  /** JSON: the family that serves a name, and its files. */
  fontAssets(family: string): string;
}

export interface FontTaker {
  addFont(file: Uint8Array): void;
  addFontNamed?(family: string, file: Uint8Array): void;
}

/** Letters of one family that are alike in weight and slant, as one font file holds them. */
export interface FontFaceName {
  /** "" for the one that serves all others. */
  family: string;
  bold: boolean;
  italic: boolean;
}

export interface FontLoader {
  /** All four tell how many files they have added. */
  loadFontFamilies(engine: FontTaker, families: readonly string[]): Promise<number>;
  loadFallbackFont(engine: FontTaker): Promise<number>;
  loadUsedFonts(document: { usedFonts(): string }, engine: FontTaker): Promise<number>;
  loadFaces(engine: FontTaker, faces: readonly FontFaceName[]): Promise<number>;
}

export const fontUrl = (file: string) => `${globalThis.__DV_FONT_BASE ?? ''}/fonts/${file}`;

export function isFontFileAvailable(file: string): boolean {
  const offered = globalThis.__DV_FONT_FILES;
  return !Array.isArray(offered) || offered.includes(file);
}

/** Makes something when it is first asked for, and again for as long as there was nothing. */
export function lazyOnce<Made>(make: () => Made): () => Made {
  let made: Made | undefined;
  return () => (made ??= make());
}

/** What engines were given already; who frees an engine need not tell. */
const given = new WeakMap<FontTaker, Set<string>>();
const fetched = new Map<string, Promise<Uint8Array | null>>();
const shown = new Set<string>();

export function createFontLoader(catalogue: FontCatalogue, { named = false } = {}): FontLoader {
  const load = async (engine: FontTaker, assets: readonly Assets[]) => {
    const had = given.get(engine) ?? new Set();
    given.set(engine, had);
    const wanted = new Map<string, string>();
    for (const found of assets) {
      for (const file of found.paths) {
        if (file && !had.has(file) && isFontFileAvailable(file)) wanted.set(file, found.family);
      }
      void showInPage(found);
    }
    let count = 0;
    const files = [...wanted].map(([file, family]) => ({ file, family, bytes: fetchFont(file) }));
    for (const { file, family, bytes } of files) {
      const font = await bytes;
      if (!font || had.has(file)) continue;
      try {
        if (named && engine.addFontNamed) engine.addFontNamed(family, font);
        else engine.addFont(font);
      } catch (error) {
        console.warn(`[fonts] ${file} was not taken:`, error);
        continue;
      }
      had.add(file);
      count += 1;
    }
    return count;
  };
  const loadFontFamilies: FontLoader['loadFontFamilies'] = (engine, families) =>
    load(
      engine,
      families.flatMap((name) => assetsOf(catalogue, name) ?? []),
    );
  return {
    loadFontFamilies,
    loadFallbackFont: (engine) => loadFontFamilies(engine, ['']),
    async loadUsedFonts(document, engine) {
      const families = parsed(document.usedFonts());
      return Array.isArray(families) ? loadFontFamilies(engine, families.filter(isText)) : 0;
    },
    loadFaces: (engine, faces) =>
      load(
        engine,
        faces.flatMap((face) => {
          const found = assetsOf(catalogue, face.family);
          return found ? onlyFace(found, face) : [];
        }),
      ),
  };
}

interface Assets {
  family: string;
  /** In the order of `FACES`; nothing in place of those that nobody needs. */
  paths: readonly (string | undefined)[];
}

/** A family without slanted letters, or without bold ones, shows its others in their place. */
function onlyFace({ family, paths }: Assets, { bold, italic }: FontFaceName): Assets {
  const file = paths[Number(bold) + 2 * Number(italic)] ?? paths[Number(bold)] ?? paths[0];
  return { family, paths: paths.map((path) => (path === file ? path : undefined)) };
}

const isText = (value: unknown) => typeof value === 'string';

function assetsOf(catalogue: FontCatalogue, name: string): Assets | undefined {
  const { family, paths } = Object(parsed(catalogue.fontAssets(name)));
  return isText(family) && Array.isArray(paths)
    ? { family, paths: paths.filter(isText) }
    : undefined;
}

function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

function fetchFont(file: string): Promise<Uint8Array | null> {
  let pending = fetched.get(file);
  if (!pending) {
    pending = fetchBytes(fontUrl(file)).catch(() => null);
    fetched.set(file, pending);
    // What failed is asked for again next time.
    void pending.then((bytes) => bytes ?? fetched.delete(file));
  }
  return pending;
}

async function fetchBytes(address: string): Promise<Uint8Array | null> {
  const answer = await fetchPackageFile(address);
  if (!answer.ok) return null;
  const bytes = new Uint8Array(await answer.arrayBuffer());
  if (isFont(bytes)) return bytes;
  console.warn(`[fonts] ${address} answered ${bytes.length} bytes that are not a font — skipped`);
  return null;
}

const FONT_MARKS = ['\0\x01\0\0', 'true', 'ttcf', 'OTTO', 'wOFF', 'wOF2'];
const isFont = (bytes: Uint8Array) =>
  FONT_MARKS.includes(String.fromCharCode(...bytes.subarray(0, 4)));

const FACES: readonly FontFaceDescriptors[] = [
  { weight: '400', style: 'normal' },
  { weight: '700', style: 'normal' },
  { weight: '400', style: 'italic' },
  { weight: '700', style: 'italic' },
];

/** Elements of the page show the same fonts as the engine. Workers and programs have no such elements. */
async function showInPage({ family, paths }: Assets): Promise<void> {
  if (family === '' || typeof FontFace === 'undefined' || typeof document === 'undefined') return;
  await Promise.all(
    FACES.map(async (face, place) => {
      const file = paths[place];
      const key = `${family}|${file}`;
      if (file === undefined || shown.has(key) || !isFontFileAvailable(file)) return;
      shown.add(key);
      try {
        const address = fontUrl(file);
        const source = packageFileBytes(address) ?? `url(${address})`;
        document.fonts.add(await new FontFace(family, source, face).load());
      } catch {
        shown.delete(key);
      }
    }),
  );
}
