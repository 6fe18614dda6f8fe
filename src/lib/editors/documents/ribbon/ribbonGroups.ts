import type { CaretController, TableAct } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import type { EditorCommands } from '@dovrane/engines/document/commands/editorCommands.ts';
import { offeredFonts } from '@dovrane/engines/fonts/catalogue.ts';
import { HIGHLIGHTS, STYLES, TEXT_COLOURS } from './choices.ts';
import type { StageTexts } from '../stageTexts.ts';

type Run = (caret: CaretController) => void;

export interface RibbonGroup {
  id: string;
  label: string;
  acts: RibbonAct[];
  menus?: RibbonMenu[];
  /** The size of the letters, which is only read. */
  size?: { value: string; label: string };
  /** Stands behind the acts. */
  rest?: RibbonMenu;
}

export interface RibbonAct {
  id: string;
  label: string;
  run: Run;
  pressed?: boolean;
  disabled?: boolean;
  reason?: string;
  /** It can be used wherever somebody writes. */
  anywhere?: boolean;
  /** It asks for something first. */
  asks?: 'link' | 'table';
}

export interface RibbonMenu {
  id: string;
  label: string;
  value?: string;
  glyph?: string;
  disabled?: boolean;
  reason?: string;
  choices: RibbonChoice[];
}

export interface RibbonChoice {
  id: string;
  label: string;
  checked: boolean;
  run: Run;
  /** Six hexadecimal digits. */
  swatch?: string;
  disabled?: boolean;
  reason?: string;
  startsSection?: boolean;
}

const command =
  (step: (commands: EditorCommands) => void): Run =>
  (caret) =>
    caret.run(step, true);

/** What the ribbon offers to somebody whose caret stands there; `state` is null while there is none. */
export function buildRibbonGroups(
  state: CaretState | null,
  isTracking: boolean,
  text: StageTexts,
): RibbonGroup[] {
  const isBlocked = !state || state.readOnly;
  const act = (id: ActId, run: Run, more: Partial<RibbonAct> = {}): RibbonAct => ({
    id,
    label: text(`ribbon.${id}`),
    run,
    ...(isBlocked && !more.anywhere && { disabled: true }),
    ...more,
  });
  const toggle = (id: 'bold' | 'italic' | 'underline' | 'strike') =>
    act(id, (caret) => caret.toggle(id), { pressed: state?.[id] === true });
  const align = (
    id: 'alignStart' | 'alignCenter' | 'alignEnd' | 'alignJustify',
    alignment: 'left' | 'center' | 'right' | 'justify',
  ) =>
    act(
      id,
      command((commands) => commands.editorApplyAlign(alignment)),
      { pressed: state?.align === alignment },
    );
  const list = (id: 'bulletList' | 'numberedList', kind: 'bullet' | 'number') =>
    act(
      id,
      command((commands) => commands.editorApplyList(kind)),
      { pressed: state?.list === kind },
    );
  const nudge = (step: 1 | -1) => command((commands) => commands.editorNudgeFontSize(step));
  const group = (id: GroupId, acts: RibbonAct[], more: Partial<RibbonGroup> = {}) => ({
    id,
    label: text(`ribbon.${id}`),
    acts,
    ...more,
  });

  const inText = state?.cell ? { disabled: true, reason: text('ribbon.notInCell') } : {};

  return [
    group('history', [
      act('undo', (caret) => caret.undo(), { disabled: !state?.canUndo, anywhere: true }),
      act('redo', (caret) => caret.redo(), { disabled: !state?.canRedo, anywhere: true }),
    ]),
    group('styles', [], { menus: [styleMenu(state, text), fontMenu(state, text)] }),
    group(
      'text',
      [
        toggle('bold'),
        toggle('italic'),
        toggle('underline'),
        toggle('strike'),
        act('shrink', nudge(-1)),
        act('grow', nudge(1)),
      ],
      {
        menus: [colourMenu(state, text), highlightMenu(state, text)],
        size: {
          value: state && state.fontSize > 0 ? String(state.fontSize) : '',
          label: text('ribbon.fontSize'),
        },
      },
    ),
    group('paragraph', [
      align('alignStart', 'left'),
      align('alignCenter', 'center'),
      align('alignEnd', 'right'),
      align('alignJustify', 'justify'),
      list('bulletList', 'bullet'),
      list('numberedList', 'number'),
      act('indentLess', (caret) => void caret.changeListLevel(-1)),
      act('indentMore', (caret) => void caret.changeListLevel(1)),
    ]),
    group(
      'insert',
      [
        act('table', () => {}, { asks: 'table', ...inText }),
        act('link', () => {}, { asks: 'link', pressed: Boolean(state?.href), ...inText }),
        act('footnote', (caret) => caret.insertFootnote(), inText),
      ],
      { menus: [cellMenu(state, text)] },
    ),
    group('review', [
      act('track', trackRun(isTracking), {
        pressed: isTracking,
        anywhere: true,
        disabled: !state,
      }),
    ]),
  ];
}

type GroupId = 'history' | 'styles' | 'text' | 'paragraph' | 'insert' | 'review';

type ActId =
  | 'undo'
  | 'redo'
  | 'bold'
  | 'italic'
  | 'underline'
  | 'strike'
  | 'shrink'
  | 'grow'
  | 'alignStart'
  | 'alignCenter'
  | 'alignEnd'
  | 'alignJustify'
  | 'bulletList'
  | 'numberedList'
  | 'indentLess'
  | 'indentMore'
  | 'table'
  | 'link'
  | 'footnote'
  | 'track';

const trackRun =
  (isTracking: boolean): Run =>
  (caret) =>
    caret.run((commands) => commands.editorSetTrack(!isTracking), false);

function styleMenu(state: CaretState | null, text: StageTexts): RibbonMenu {
  const known = STYLES.find(([id]) => id === state?.style);
  // Others have the names of their file, without its spaces.
  const value = known
    ? text(`ribbon.style.${known[1]}`)
    : state?.style.replaceAll(/(?<=\p{Ll})(?=\p{Lu})/gu, ' ');
  return {
    id: 'style',
    label: text('ribbon.style.menu'),
    ...(value && { value }),
    disabled: !state || state.readOnly,
    choices: STYLES.map(([id, key]) => ({
      id,
      label: text(`ribbon.style.${key}`),
      checked: id === state?.style,
      run: command((commands) => commands.editorApplyParaProp('style', id)),
    })),
  };
}

function fontMenu(state: CaretState | null, text: StageTexts): RibbonMenu {
  return {
    id: 'font',
    label: text('ribbon.font'),
    ...(state?.fontFamily && { value: state.fontFamily }),
    disabled: !state || state.readOnly,
    choices: offeredFonts.map((family) => ({
      id: family,
      label: family,
      checked: family === state?.fontFamily,
      run: command((commands) => commands.editorApplyFontFamily(family)),
    })),
  };
}

function colourMenu(state: CaretState | null, text: StageTexts): RibbonMenu {
  const apply = (colour: string) =>
    command((commands) => commands.editorApplyToSelection('fill', colour));
  return {
    id: 'color',
    label: text('ribbon.color'),
    glyph: 'textColour',
    disabled: !state || state.readOnly,
    choices: [
      { id: 'auto', label: text('ribbon.colour.auto'), checked: false, run: apply('') },
      ...TEXT_COLOURS.map(([name, colour]) => ({
        id: name,
        label: text(`ribbon.colour.${name}`),
        checked: state?.color.toLowerCase() === colour,
        swatch: colour,
        run: apply(colour),
      })),
    ],
  };
}

function highlightMenu(state: CaretState | null, text: StageTexts): RibbonMenu {
  const apply = (marker: string) => command((commands) => commands.editorApplyHighlight(marker));
  return {
    id: 'highlight',
    label: text('ribbon.highlight'),
    glyph: 'highlight',
    disabled: !state || state.readOnly,
    choices: [
      {
        id: 'none',
        label: text('ribbon.colour.none'),
        checked: state?.highlight === '',
        run: apply(''),
      },
      ...HIGHLIGHTS.map(([name, colour, marker]) => ({
        id: name,
        label: text(`ribbon.colour.${name}`),
        checked: state?.highlight === marker,
        swatch: colour,
        run: apply(marker),
      })),
    ],
  };
}

const CELL_ACTS = [
  ['rowAbove', 'row-above'],
  ['rowBelow', 'row-below'],
  ['colLeft', 'col-left'],
  ['colRight', 'col-right'],
  ['rowDelete', 'delete-row'],
  ['colDelete', 'delete-col'],
] as const satisfies readonly (readonly [string, TableAct])[];

function cellMenu(state: CaretState | null, text: StageTexts): RibbonMenu {
  const cell = state?.cell;
  const last = {
    rowDelete: cell && cell.rows < 2 ? text('ribbon.tableCells.lastRow') : undefined,
    colDelete: cell && cell.cols < 2 ? text('ribbon.tableCells.lastCol') : undefined,
  };
  return {
    id: 'tableCells',
    label: text('ribbon.tableCells.menu'),
    disabled: !cell,
    ...(state && !cell && { reason: text('ribbon.tableCells.noCell') }),
    choices: CELL_ACTS.map(([id, operation]) => {
      const reason = id === 'rowDelete' || id === 'colDelete' ? last[id] : undefined;
      return {
        id,
        label: text(`ribbon.tableCells.${id}`),
        checked: false,
        run: (caret) => void caret.tableAct(operation),
        ...(reason !== undefined && { disabled: true, reason }),
        ...(id === 'rowDelete' && { startsSection: true }),
      };
    }),
  };
}
