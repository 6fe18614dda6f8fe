import { FLOW_BLOCKS, isFlowType, type FlowKind } from '@dovrane/engines/lessons/flow/blocks.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { DIAGRAMS } from './diagrams.ts';
import { FULL } from './everyLook.ts';

/** What blocks without variants look different by. */
const KINDS: Readonly<Record<string, readonly Stored[]>> = {
  chart: [
    ...['bar', 'line', 'area', 'pie', 'doughnut'].map((kind) => ({ kind })),
    { kind: 'bar', dir: true },
    { series: [] },
  ],
  mermaid_diagram: Object.entries(DIAGRAMS).map(([kind, source]) => ({ kind, source })),
};

const TYPES_IN_SECTION = 6;

const looksOf = (type: string, props: Stored) => {
  const { variants = [''] }: FlowKind = isFlowType(type) ? FLOW_BLOCKS[type] : { members: {} };
  return variants.flatMap((variant) =>
    (KINDS[type] ?? [{}]).flatMap((more) => {
      const name = [type, variant, ...Object.values(more).filter((one) => typeof one !== 'object')];
      const [text = ''] = name.filter(Boolean).join(' · ').split('\n');
      return [
        { type: 'paragraph', variant: 'caption', props: { text: text.replaceAll('_', ' ') } },
        { type, variant, props: { ...props, ...more } },
      ];
    }),
  );
};

/** A lesson with every look of every block. */
export const everyLesson = (said: Stored = {}) => {
  const types = Object.entries(FULL);
  const count = Math.ceil(types.length / TYPES_IN_SECTION);
  return {
    id: 'every-look',
    title: 'Every look of every block',
    locale: 'en',
    ...said,
    sections: Array.from({ length: count }, (_, at) => {
      const own = types.slice(at * TYPES_IN_SECTION, (at + 1) * TYPES_IN_SECTION);
      return {
        id: `looks-${at + 1}`,
        title: own.map(([type]) => type.replaceAll('_', ' ')).join(', '),
        blocks: own.flatMap(([type, props]) => looksOf(type, props)),
      };
    }),
  };
};
