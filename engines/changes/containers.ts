import type { LoroDoc } from '../together/loro.ts';

/** Where a shared document holds a node: in parts, so that what two people change in it at once both lasts. */
export const textOf = (loro: LoroDoc, id: string) => loro.getText(`text:${id}`);
export const orderOf = (loro: LoroDoc, id: string) => loro.getMovableList(`kids:${id}`);
export const setOf = (loro: LoroDoc, id: string) => loro.getMap(`set:${id}`);

/** The node that a container belongs to. */
export const nodeOf = (container: string) =>
  /^cid:root-(?:text|kids|set):(.*):\w+$/s.exec(container)?.[1];

/** The property that names the node above. A child counts once, below the parent that it names. */
export const PARENT = 'parent';
export const NOWHERE = '';

/** The stretches that it holds. */
export const filledIn = (loro: LoroDoc) => loro.getMap('filled');
