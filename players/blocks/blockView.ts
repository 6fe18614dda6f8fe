import type { BlockResult } from '@dovrane/engines/lessons/blocks/answers.ts';
import type { Block } from '@dovrane/engines/lessons/blocks/block.ts';

/** A block at its place, in the units of what it stands on. */
export type PlacedBlock = Block & { x: number; y: number; w: number; h: number };

/** Something that passes: a rule has drawn attention to a block. */
export interface BlockEffect {
  kind: 'flash' | 'shake';
  /** Hexadecimal digits without "#". */
  color?: string;
  durationMs?: number;
  intensity?: string;
}

/** What a view shows of a block, and what it tells. It changes none of it. */
export interface BlockViewProps {
  o: PlacedBlock;
  /** From it follows in which order options stand. */
  seed?: string;
  /** Blocks stand below each other, and not at their places. */
  flow?: boolean;
  slideW?: number;
  slideH?: number;
  /** The controls work. */
  previewMode?: boolean;
  /** What is right is marked without an answer. */
  showAnswers?: boolean;
  /** Out of 100, once there is something to be right about. */
  resultScore?: number | undefined;
  /** What the variable has that a gauge follows. */
  amount?: number | undefined;
  /** Something waits for a click, wherever it falls. */
  awaitsClick?: boolean;
  selected?: readonly number[];
  numAnswer?: number | undefined;
  textAnswers?: Readonly<Record<string, string>>;
  matchAnswers?: Readonly<Record<string, string>>;
  orderAnswer?: readonly string[] | undefined;
  classAnswers?: Readonly<Record<string, string>>;
  result?: BlockResult | undefined;
  done?: boolean;
  feedback?: string;
  attempts?: number;
  fx?: BlockEffect | undefined;
  disabled?: boolean;
  completed?: boolean;
  /** The address of a picture that a block names. */
  picture?: (source: string) => Promise<string | undefined>;
  onToggleOpt?: (option: number) => void;
  onNum?: (value: number) => void;
  onBlank?: (blank: string, text: string) => void;
  onMatch?: (row: number, side: string) => void;
  onReorder?: (ids: string[]) => void;
  onClassify?: (item: string, category: string) => void;
  onValidate?: () => void;
  /** Back with -1, on with 1. */
  onNav?: (by: number) => void;
  onActivate?: () => void;
  onHover?: () => void;
  onRetry?: () => void;
}

/** Whether somebody can change their answer. */
export const isOpen = ({ previewMode, result, disabled }: BlockViewProps): boolean =>
  Boolean(previewMode) && result === undefined && !disabled;

/** How an option looks: chosen, right, or chosen and wrong. */
export function marksOf(
  { o, previewMode, selected = [], showAnswers, result }: BlockViewProps,
  option: number,
): { sel: boolean; good: boolean; bad: boolean } {
  const correct = o.options[option]?.correct ?? false;
  const isChosen = selected.includes(option);
  return {
    sel: Boolean(previewMode) && isChosen,
    good: correct && (Boolean(showAnswers) || result !== undefined),
    bad: result !== undefined && isChosen && !correct,
  };
}

const SHAKES: Readonly<Record<string, number>> = { soft: 3, hard: 10 };

/** The variables that a passing effect is drawn with. */
export function effectStyle(fx: BlockEffect | undefined): string {
  if (!fx) return '';
  if (fx.kind === 'shake') return `--ib-fx-shake-amp:${SHAKES[fx.intensity ?? ''] ?? 6}px`;
  const { color = '', durationMs = 0 } = fx;
  return [
    /^[\da-f]{3,8}$/i.test(color) ? `--ib-fx-flash-color:#${color}` : '',
    durationMs > 0 ? `--ib-fx-flash-dur:${Math.min(10_000, durationMs)}ms` : '',
  ]
    .filter(Boolean)
    .join(';');
}
