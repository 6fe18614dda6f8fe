import type { TextState } from '@dovrane/ui';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { ChosenText } from './chosenText.ts';
import { common, withCurrent } from './common.ts';
import type { EditorControls } from './editorControls.ts';

const SPACINGS = [1, 1.15, 1.5, 2, 2.5, 3];
const ALIGNMENTS = ['start', 'center', 'end', 'justify'] as const;
const LISTS = ['none', 'bullet', 'number'] as const;

/** How the chosen paragraphs stand, and what changes it; in the form that `textActs` takes. */
export function paragraphState(
  { paragraphs }: ChosenText,
  { editor, t, locale }: EditorControls,
): Required<Pick<TextState, 'align' | 'list' | 'spacing' | 'indent'>> {
  /** Each paragraph has an entry in the lists of its shape. */
  const read = (list: 'pa' | 'lk' | 'lsp' | 'ml') =>
    common(paragraphs.map(({ shape, para }) => shape[list]?.[para] ?? 0));
  const [align, list, spacing, margin] = [read('pa'), read('lk'), read('lsp'), read('ml')];
  const lines = linesOf(spacing.value ?? 0);

  function spacingLabel(value: number): string {
    if (value === 0) return t('spacingDefault');
    const number = formatNumber(Math.abs(value), locale);
    return value < 0 ? `${number} ${t('unitPt')}` : number;
  }

  return {
    align: {
      value: ALIGNMENTS[align.value ?? 0] ?? 'start',
      mixed: align.mixed,
      set: (name) => void editor.setParaAlign(ALIGNMENTS.indexOf(name)),
    },
    list: {
      value: LISTS[list.value ?? 0] ?? 'none',
      mixed: list.mixed,
      set: (kind) => void editor.setList(kind),
    },
    spacing: {
      value: lines,
      mixed: spacing.mixed,
      choices: withCurrent([0, ...SPACINGS], lines).map((value) => ({
        value,
        label: spacingLabel(value),
      })),
      set: (value) => void editor.setLineSpacing(spacingOf(value)),
    },
    indent: {
      more: () => void editor.adjustIndent(1),
      less: () => void editor.adjustIndent(-1),
      ...(!margin.mixed && margin.value === 0 && { lessReason: t('pnlIndentFirstLevel') }),
    },
  };
}

/** Scenes have shares of a line above 0 and hundredths of a point below; here points stand below 0. */
const linesOf = (spacing: number) => (spacing < 0 ? spacing / 100 : spacing / 100_000);
const spacingOf = (lines: number) => Math.round(lines < 0 ? lines * 100 : lines * 100_000);
