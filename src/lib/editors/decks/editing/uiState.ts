import { designNow } from '@dovrane/engines/deck/edit/now/designs.ts';
import { currentDesign } from '@dovrane/engines/deck/edit/reading.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { hexOf } from './acts/shapes.ts';
import type { EditedDeck } from './editedDeck.ts';
import type { AgentRun } from './together/editorTogether.ts';

/** What the controls around the canvas show; made anew with every call. */
export interface UiState {
  slide: number;
  count: number;
  /** What the deck asks, shows and does, with all that it says about itself. */
  elearning: readonly LearningRecord[];
  /** Some of it stands on the slide in sight. */
  asks: boolean;
  /** Changes when slides come, go or move. */
  orderRev: number;
  /** One a slide; it changes with what the slide shows. */
  sceneRevs: number[];
  /** Without them, nobody can write or change anything. */
  hasLetters: boolean;
  hasCaret: boolean;
  /** Text is chosen. */
  hasSelection: boolean;
  hasShape: boolean;
  /** What is chosen follows the pointer. */
  isDragging: boolean;
  shapeIsImage: boolean;
  selectedIsTable: boolean;
  /** "#" and six digits; "" without one. */
  slideBg: string;
  design: string;
  palette: string;
  layoutId: string;
  /** "#" and six digits, of the shape that holds the caret or is selected. */
  shapeLineColor: string | null;
  shapeLineWidthPt: number | null;
  /** At the caret; "" and 0 without one. */
  font: string;
  size: number;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  strike: boolean;
  color: string | null;
  highlight: string | null;
  /** As scenes have it; -1 without a caret. */
  align: number;
  /** "" for none. */
  transition: string;
  transitionDir: string;
  /** What is done here waits for a decision. */
  tracking: boolean;
  /** How many changes of text wait for one. */
  revisionCount: number;
  canUndo: boolean;
  canRedo: boolean;
  /** An agent changes the deck; the slides show it once it has done. */
  landing: boolean;
  /** What an agent did here last. */
  agentRun: AgentRun | null;
}

export function uiStateOf(editor: EditedDeck): UiState {
  const { core, text, view, scene, current, slides, selectedShape, readOnly } = editor;
  const chosen = designNow(core.changes);
  const caretShape = scene.shapes[text?.caret?.shape ?? -1];
  const shape = scene.shapes[selectedShape ?? -1];
  const { line } = caretShape ?? shape ?? {};
  const look = text?.look(...view) ?? {};
  const para = text?.caret?.para ?? -1;
  return {
    slide: current,
    count: slides.count,
    elearning: core.now.blockTexts.blocks(),
    asks: core.now.blockTexts.on(editor.slideUid()).size > 0,
    orderRev: slides.orderRev,
    sceneRevs: slides.revisions(),
    hasLetters: text !== undefined,
    hasCaret: caretShape !== undefined,
    hasSelection: text?.selection() !== undefined,
    hasShape: shape !== undefined,
    isDragging: editor.input.isDragging,
    shapeIsImage: Boolean(shape?.img),
    selectedIsTable: Boolean((caretShape ?? shape)?.cell),
    slideBg: scene.bg ? hexOf(scene.bg) : '',
    design: chosen?.id ?? currentDesign(core)?.id ?? '',
    palette: chosen?.palette ?? '',
    layoutId: core.now.layoutOf(editor.slideUid()) ?? '',
    shapeLineColor: line?.c ? hexOf(line.c) : null,
    shapeLineWidthPt: line?.w === undefined ? null : Math.round(line.w / 127) / 100,
    font: caretShape ? (text?.selectionFontFamily(...view) ?? '') : '',
    size: caretShape ? (text?.selectionFontSize(...view) ?? 0) : 0,
    bold: look.b === 1,
    italic: look.i === 1,
    underline: look.u === 1,
    strike: look.s === 1,
    color: look.c ? `#${look.c}` : null,
    highlight: look.hl ? `#${look.hl}` : null,
    align: caretShape?.pa?.[para] ?? -1,
    transition: scene.trans?.kind ?? '',
    transitionDir: scene.trans?.dir ?? '',
    tracking: editor.tracked.isOn,
    revisionCount: editor.tracked.all.revisions.length,
    canUndo: !readOnly && core.history.canUndo(),
    canRedo: !readOnly && core.history.canRedo(),
    landing: slides.isHeld,
    agentRun: editor.together.agentRun(),
  };
}
