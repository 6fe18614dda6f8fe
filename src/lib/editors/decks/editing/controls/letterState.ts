import type { SceneRun } from '@dovrane/engines/deck/scene.ts';
import type { TextState } from '@dovrane/ui';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { ChosenText } from './chosenText.ts';
import { common, withCurrent } from './common.ts';
import type { EditorControls } from './editorControls.ts';

type OfLetters =
  'family' | 'size' | 'bold' | 'italic' | 'underline' | 'strike' | 'colour' | 'highlight';

const SIZES = [8, 10, 12, 14, 16, 18, 20, 24, 28, 32, 36, 40, 44, 48, 54, 60, 72, 88, 96];
const WHOLE = 100_000;

/** A caret alone has no letters yet. */
export const hasLetters = ({ ui }: EditorControls): boolean => !ui.hasCaret || ui.hasSelection;

/** How the chosen letters look, and what changes it; in the form that `textActs` takes. */
export function letterState(
  { runs }: ChosenText,
  controls: EditorControls,
): Required<Pick<TextState, OfLetters>> {
  const { editor, locale } = controls;
  const family = common(runs.map(({ run }) => run.f ?? editor.activeDesignInfo()?.bodyFont ?? ''));
  const size = common(runs.map(({ shape, run }) => pointsOf(run, shape.fscale)));

  const mark = (flag: 'b' | 'i' | 'u' | 's', kind: Parameters<typeof editor.applyFormat>[0]) => {
    const now = common(runs.map(({ run }) => run[flag] === 1));
    const set = (on: boolean) => {
      if (now.mixed || now.value !== on) editor.applyFormat(kind);
    };
    return { value: now.value ?? false, mixed: now.mixed, set };
  };
  const colour = (part: 'c' | 'hl', target: 'text' | 'highlight') => {
    const { value, mixed } = common(runs.map(({ run }) => run[part]));
    return {
      value: value === undefined ? null : `#${value}`,
      mixed,
      set: (next: string | null) => void editor.applyColor(next ?? '', target),
    };
  };

  return {
    family: {
      value: family.value ?? '',
      mixed: family.mixed,
      choices: faces(controls, family.value),
      set: (face) => void editor.applyFont(face),
    },
    size: {
      value: size.value ?? 0,
      mixed: size.mixed,
      choices: withCurrent(SIZES, size.value).map((value) => ({
        value,
        label: formatNumber(value, locale),
      })),
      set: (points) => void editor.applyFontSize(points),
    },
    bold: mark('b', 'bold'),
    italic: mark('i', 'italic'),
    underline: mark('u', 'underline'),
    strike: mark('s', 'strike'),
    colour: colour('c', 'text'),
    highlight: colour('hl', 'highlight'),
  };
}

/** As it is drawn: a shape can make its text smaller. */
function pointsOf({ sz = 0 }: SceneRun, scale = WHOLE): number {
  return scale === WHOLE ? sz / 100 : Math.round((sz * scale) / WHOLE / 100);
}

/** Those of the design first, then those that the deck uses, then all others. */
function faces(controls: EditorControls, here = '') {
  const { editor, t } = controls;
  // A caret moves with each letter: the whole deck is not read for that.
  const used = hasLetters(controls) ? editor.usedFonts() : [here].filter(Boolean);
  const { displayFont, bodyFont } = editor.activeDesignInfo() ?? {};
  const ofDesign = new Set([displayFont, bodyFont].filter((face) => face !== undefined));
  const all = new Set([...ofDesign, ...used, ...editor.offeredFaces()]);
  return [...all].map((face) => ({
    value: face,
    label: ofDesign.has(face) ? t('pnlThemeFace', { face }) : face,
  }));
}
