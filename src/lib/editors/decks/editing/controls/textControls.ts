import { textActs, type Act, type TextLabels, type TextState } from '@dovrane/ui';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import { chosenText } from './chosenText.ts';
import { colourLabels, swatchesOf, type EditorControls } from './editorControls.ts';
import { hasLetters, letterState } from './letterState.ts';
import { paragraphState } from './paragraphState.ts';

/** By the names that files give them, with the first numbers of each. */
const NUMBER_STYLES = [
  ['arabicPeriod', '1. 2. 3.'],
  ['arabicParenR', '1) 2) 3)'],
  ['alphaUcPeriod', 'A. B. C.'],
  ['alphaLcPeriod', 'a. b. c.'],
  ['alphaLcParenR', 'a) b) c)'],
  ['romanUcPeriod', 'I. II. III.'],
  ['romanLcPeriod', 'i. ii. iii.'],
] as const;

/** All that can be done with the chosen text; nothing where there is none. */
export function textControls(controls: EditorControls): Act[] {
  const chosen = chosenText(controls.editor);
  if (!chosen) return [];
  const letters = hasLetters(controls) ? letterState(chosen, controls) : {};
  return actsFor({ ...letters, ...paragraphState(chosen, controls) }, controls);
}

/** What letters get most often; it stays in its place when it cannot be used. */
export function letterControls(controls: EditorControls): Act[] {
  const { editor, ui, t } = controls;
  const chosen = chosenText(editor);
  const state = letterState(chosen ?? { runs: [], paragraphs: [] }, controls);
  const { family, size, bold, italic, underline, colour } = state;
  const acts = actsFor({ family, size, bold, italic, underline, colour }, controls);
  // One caret, or one empty shape, keeps the look for what is typed next.
  const isForNext = ui.hasCaret || editor.selectedShapes.length === 1;
  const isEmpty = !chosen || !(isForNext || chosen.runs.some(({ run }) => run.t !== ''));
  const off = { disabled: true, ...(chosen && { reason: t('ribNeedsLetters') }) };
  return acts.map((act) => {
    // There is no room for more words.
    const value = chosen && act.value !== t('pnlMixedValue') ? act.value : '–';
    return {
      ...act,
      ...(act.value !== undefined && { value }),
      ...(isEmpty && off),
    };
  });
}

function actsFor(state: TextState, controls: EditorControls): Act[] {
  const { editor, t } = controls;
  const numbering = NUMBER_STYLES.map(([style, label], at) => ({
    label,
    ...(at === 0 && { heading: t('numStyleHeading') }),
    onclick: () => void editor.setNumberStyle(style),
  }));
  const { family } = state;
  return textActs(state, swatchesOf(controls), labelsOf(t)).map((act) => {
    if (act.label === t('pnlTextList')) {
      return { ...act, items: [...(act.items ?? []), ...numbering] };
    }
    // In the bar the name of the font is enough.
    const isFont = act.label === t('ribGroupFont') && family && !family.mixed;
    return isFont ? { ...act, value: family.value } : act;
  });
}

const labelsOf = (t: EditorTranslator): TextLabels => ({
  family: t('ribGroupFont'),
  size: t('ribSize'),
  mixed: t('pnlMixedValue'),
  bold: t('ribBold'),
  italic: t('ribItalic'),
  underline: t('ribUnderline'),
  strike: t('ribStrike'),
  colour: colourLabels(t, t('ribTextColor'), t('pnlThemeColor')),
  highlight: colourLabels(t, t('ribHighlight'), t('ribHighlightNone')),
  align: {
    label: t('pnlTextAlign'),
    start: t('ribAlignLeft'),
    center: t('ribAlignCenter'),
    end: t('ribAlignRight'),
    justify: t('ribJustify'),
  },
  list: {
    label: t('pnlTextList'),
    none: t('pnlNoList'),
    bullet: t('ribBullets'),
    number: t('ribNumberedList'),
  },
  spacing: t('ribLineSpacing'),
  indent: t('ribIndent'),
  outdent: t('ribOutdent'),
});
