import { FLOW_BLOCKS, isFlowType, readProps, type FlowKind } from '../flow/blocks.ts';
import { recordIn, textIn, type Stored } from '../kinds/members.ts';
import type { BlockJson } from '../together/flow.ts';
import { BLOCK_PANELS } from './blockPanels.ts';
import { sourceOfKind } from './diagramKinds.ts';
import type { PanelField } from './panelField.ts';

/** What can be chosen for one block at this moment. */
export interface BlockPanel {
  variants: readonly string[];
  variant: string;
  fields: readonly PanelField[];
  /** What the block says, with the usual values of what it leaves out. */
  values: Stored;
}

export function panelOf(block: BlockJson): BlockPanel {
  const { type } = block;
  if (!isFlowType(type)) return { variants: [], variant: '', fields: [], values: {} };
  const { variants = [] }: FlowKind = FLOW_BLOCKS[type];
  const variant = block.variant || (variants[0] ?? '');
  const values: Stored = readProps(type, inOneWay(type, recordIn(block.props)));
  const now: Stored = { ...values, variant };
  const fields = (BLOCK_PANELS[type] ?? []).filter(({ only = {} }) =>
    Object.entries(only).every(([member, among]) => among.includes(textIn(now[member]))),
  );
  return { variants, variant, fields, values };
}

/** What a block says once somebody has chosen something; `undefined` is the usual value. */
export function withChosen(type: string, props: Stored, key: string, value: unknown): Stored {
  const { [key]: _, ...others } = inOneWay(type, props);
  if (value === undefined) return others;
  const isKind = type === 'mermaid_diagram' && key === 'kind';
  const source = isKind && sourceOfKind(textIn(value), textIn(others['source']));
  return { ...others, [key]: value, ...(source && { source }) };
}

/** Some lessons tell in a record of its own what learners read after sorting, and there it goes before the rest. */
function inOneWay(type: string, props: Stored): Stored {
  if (type !== 'sorting' || props['feedback'] === undefined) return props;
  const { feedback, ...others } = props;
  const { correct, incorrect } = recordIn(feedback);
  return {
    ...others,
    feedbackCorrect: textIn(correct) || textIn(props['feedbackCorrect']),
    feedbackIncorrect: textIn(incorrect) || textIn(props['feedbackIncorrect']),
  };
}
