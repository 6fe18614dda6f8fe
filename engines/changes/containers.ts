import type { LoroDoc } from '../together/loro.ts';

/** Where a shared document holds a node: in parts, so that what two people change in it at once both lasts. */
export const textOf = (loro: LoroDoc, id: string) => loro.getText(`text:${id}`);
export const orderOf = (loro: LoroDoc, id: string) => loro.getMovableList(`kids:${id}`);
export const setOf = (loro: LoroDoc, id: string) => loro.getMap(`set:${id}`);

/** The node that a container belongs to. */
export const nodeOf = (container: string) =>
  /^cid:root-(?:text|kids|set):(.*):\w+$/s.exec(container)?.[1];

/** The stretches that it holds. */
export const filledIn = (loro: LoroDoc) => loro.getMap('filled');

/** The property that names the node above, where that is no longer the one of the file. */
export const PARENT = 'parent';
export const GONE = 'gone';

/** For what is undone by itself, whoever did the same: the key says how many operations its writer knew, and who it was. */
export const ownKey = (loro: LoroDoc, name: string) =>
  `${name}:${loro.opCount()}:${loro.peerIdStr}`;

/** The properties of a node. What somebody claims holds as long as one of its keys is there. */
export function propertiesOf(loro: LoroDoc, id: string): Readonly<Record<string, unknown>> {
  const held = Object.entries(setOf(loro, id).toJSON());
  return Object.fromEntries(held.map(([key, value]) => [key.split(':')[0], value]));
}
