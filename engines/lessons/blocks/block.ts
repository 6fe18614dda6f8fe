import { readBlock } from '../kinds/blockKinds.ts';
import { count, flag, list, readMembers, recordIn, text, textIn } from '../kinds/members.ts';
import { marksIn } from '../kinds/template.ts';

/** Something that asks, shows or does something, as all who play it see it. */
export interface Block {
  id: string;
  kind: string;
  question: string;
  multiple: boolean;
  shuffle: boolean;
  /** How many of the options are shown; 0 for all. */
  sampleN: number;
  allowRetry: boolean;
  /** 0 for as many as somebody likes. */
  maxAttempts: number;
  points: number;
  options: BlockOption[];
  label: string;
  gauge: BlockGauge | null;
  accent: string;
  /** As it was stored. */
  data: unknown;
}

export interface BlockOption {
  text: string;
  correct: boolean;
  feedback: string;
}

export interface BlockGauge {
  style: string;
  max: number;
  value: number;
  showValue: boolean;
  bindVar: string;
}

const SHARED = {
  multiple: flag(),
  shuffle: flag(),
  sampleN: count(),
  allowRetry: flag(),
  maxAttempts: count(),
  points: count(),
  accent: text(),
};
const OPTIONS = { options: list({ text: text(), correct: flag(), feedback: text() }) };

export function blockOf(data: unknown): Block {
  const stored = recordIn(data);
  const kind = textIn(stored['kind']);
  const label = ['label', 'text', 'content'].map((name) => textIn(stored[name])).find(Boolean);
  return {
    id: textIn(stored['id']),
    kind,
    ...readMembers(SHARED, stored),
    // Where a kind has its own, they count: a question on a picture earns 1 if nothing else is said.
    ...(kind === 'imageHotspot' || kind === 'dragDrop'
      ? { points: readBlock(kind, stored).points }
      : {}),
    label: label ?? '',
    gauge: kind === 'gauge' ? gaugeOf(stored) : null,
    ...questionOf(kind, stored),
    data,
  };
}

function questionOf(
  kind: string,
  stored: Readonly<Record<string, unknown>>,
): Pick<Block, 'question' | 'options'> & { multiple?: boolean } {
  const question = textIn(stored['question']);
  if (kind === 'trueFalse') {
    const { statement, correct, trueFeedback, falseFeedback } = readBlock(kind, stored);
    return {
      question: statement,
      options: [
        { text: 'Vrai', correct, feedback: trueFeedback },
        { text: 'Faux', correct: !correct, feedback: falseFeedback },
      ],
    };
  }
  if (kind === 'hotText') {
    const { template, correctTokens, singleSelect } = readBlock(kind, stored);
    const right = new Set(correctTokens.map((token) => token.trim()));
    const options = marksIn(template).map((mark) => {
      return { text: mark, correct: right.has(mark), feedback: '' };
    });
    return { question, options, multiple: !singleSelect };
  }
  const { options } = readMembers(OPTIONS, stored);
  // Those on a picture have no text.
  const keepsAll = kind === 'imageHotspot';
  return { question, options: options.filter(({ text }) => keepsAll || text.trim() !== '') };
}

function gaugeOf(stored: Readonly<Record<string, unknown>>): BlockGauge {
  const { style, max, value, showValue, bindVar } = readBlock('gauge', stored);
  return { style, max: max > 0 ? max : 100, value, showValue, bindVar };
}
