import type { LayoutEngine } from '../../../text/layoutEngine.ts';
import type { SceneRun, SceneShape } from '../../scene.ts';

/** How large text is drawn, and by how much its lines stand closer, both as shares of what the file says. */
export interface TextScale {
  frac: number;
  lnred: number;
}

/** A paragraph as the engine sets it. Lengths are pixels. */
export interface ParagraphSetting {
  runs: readonly SceneRun[];
  /** The width given to the engine. */
  layoutW: number;
  /** Of letters that name no size. */
  fontPx: number;
  align: 'left' | 'center' | 'right' | 'justify';
  lineMult: number;
  /** Lines as high as this, whatever their letters; 0 leaves it to them. */
  linePx: number;
  /** The height of a paragraph without letters. */
  emptyPx: number;
  fontScale: number;
  marlEmu: number;
  defTabEmu: number;
  hangulWords: boolean;
  rightToLeft: boolean;
  /** Canvas pixels to the EMU. */
  scale: number;
  /** Where the first line begins, counted from the others. */
  indent: number;
}

const POINT = 12_700;
const USUAL_SIZE = 1800;
const USUAL_TAB = 914_400;
/** Raised and lowered letters are smaller by so much. */
const SMALL = 0.66;
const EMPTY_LINE = 1.3;
const ALIGNMENTS = ['left', 'center', 'right', 'justify'] as const;

/** Pixels of a size in hundredths of a point. */
export const pixelsOf = (size: number, scale: number) => (size / 100) * POINT * scale;

export const isEmpty = (runs: readonly SceneRun[]) => runs.every(({ t }) => t === '');

export const alignmentOf = ({ pa }: SceneShape, para: number) => ALIGNMENTS[pa?.[para] ?? 0];

const sizeIn = (runs: readonly SceneRun[]) => runs.find(({ sz }) => sz)?.sz;

export function settingOf(
  shape: SceneShape,
  para: number,
  width: number,
  { frac, lnred }: TextScale,
  scale: number,
): ParagraphSetting {
  const runs = shape.paras?.[para] ?? [];
  const size = sizeIn(runs) ?? sizeIn((shape.paras ?? []).flat()) ?? USUAL_SIZE;
  const fontPx = pixelsOf(size, scale) * frac;
  const spacing = shape.lsp?.[para] || 100_000;
  const lineMult = spacing > 0 ? Math.max(0.1, spacing / 100_000 - lnred) : 1;
  const linePx = spacing < 0 ? pixelsOf(-spacing, scale) * frac : 0;
  const marlEmu = shape.ml?.[para] ?? 0;
  // An empty item of a list shows no bullet yet, but what is typed there will stand behind one.
  const isBulleted = Boolean(shape.bul?.[para] || shape.lk?.[para]);
  const align = shape.wrap === 0 ? 'left' : alignmentOf(shape, para);
  const rightToLeft = shape.rtl?.[para] === 1;
  const hangs = !isBulleted && !rightToLeft && (align === 'left' || align === 'justify');
  return {
    runs,
    layoutW: shape.wrap === 0 ? ENDLESS : Math.max(8, width - marlEmu * scale),
    fontPx,
    align,
    lineMult,
    linePx,
    emptyPx: linePx || EMPTY_LINE * fontPx * lineMult,
    fontScale: frac,
    marlEmu,
    defTabEmu: USUAL_TAB,
    hangulWords: /^ko\b/i.test(runs[0]?.lang ?? ''),
    rightToLeft,
    scale,
    indent: hangs ? (shape.ind?.[para] ?? 0) * scale : 0,
  };
}

const ENDLESS = 100_000;

/** Lays a paragraph into the engine. */
export function setParagraph(engine: LayoutEngine, setting: ParagraphSetting): void {
  const { fontPx, scale, fontScale, lineMult, linePx, layoutW } = setting;
  const runs = setting.runs.length > 0 ? setting.runs : [{ t: ' ' }];
  const flags = (is: (run: SceneRun) => unknown) =>
    Uint8Array.from(runs, (run) => (is(run) ? 1 : 0));
  engine.setRich(
    runs.map(({ t }) => t),
    Float64Array.from(runs, ({ sz, base }) => {
      const size = sz ? pixelsOf(sz, scale) * fontScale : fontPx;
      return base ? size * SMALL : size;
    }),
    flags(({ b }) => b),
    flags(({ i }) => i),
    runs.map(({ c = '' }) => c),
    flags(({ u }) => u),
    flags(({ s }) => s),
    runs.map(({ hl }) => (hl ? `#${hl}` : '')),
    Uint8Array.from(runs, ({ base = 0 }) => (base > 0 ? 1 : base < 0 ? 2 : 0)),
    flags(({ ds }) => ds),
    runs.map(({ f = '' }) => f),
    fontPx,
    layoutW,
    lineMult,
    Float64Array.from(runs, ({ sp = 0, sz }) => (sz ? sp / sz : 0)),
    Uint16Array.from(runs, ({ w = 0 }) => w),
  );
  engine.setTabPx(setting.defTabEmu * scale, setting.marlEmu * scale);
  engine.setLocale(runs[0]?.lang ?? '');
  engine.setAlign(setting.align);
  engine.setFirstIndent(setting.indent);
  engine.setLinesBySize(true);
  engine.setNaturalLineHeight(linePx);
  engine.setHangulWords(setting.hangulWords);
  engine.setRightToLeft(setting.rightToLeft);
}
