import { listIn, recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';

export type BlockChange = Partial<Pick<BlockJson, 'variant'>>;

/** Through this, the editors of blocks change what a block says. */
export interface BlockEditorContext {
  setProps(patch: Stored): void;
  /** Changes one item of the list with this name. */
  setList(key: string, index: number, patch: Stored): void;
  addTo(key: string, item: unknown): void;
  removeAt(key: string, index: number): void;
  moveItem(key: string, from: number, to: number): void;
  setAttr(change: BlockChange): void;
  /** Unlike those of all other items. */
  newId(prefix: string): string;
}

interface Writers {
  block: () => BlockJson;
  onProps: (props: Stored) => void;
  onAttr: (change: BlockChange) => void;
}

export function blockEditorContext({ block, onProps, onAttr }: Writers): BlockEditorContext {
  const propsNow = () => recordIn(block().props);
  const setProps = (patch: Stored) =>
    onProps(
      Object.fromEntries(
        Object.entries({ ...propsNow(), ...patch }).filter(([, one]) => one !== undefined),
      ),
    );
  const changeList = (key: string, change: (list: readonly unknown[]) => readonly unknown[]) =>
    setProps({ [key]: change(listIn(propsNow()[key])) });

  return {
    setProps,
    setList: (key, index, patch) =>
      changeList(key, (list) =>
        list.map((item, at) => (at === index ? merged(recordIn(item), patch) : item)),
      ),
    addTo: (key, item) => changeList(key, (list) => [...list, item]),
    removeAt: (key, index) => changeList(key, (list) => list.filter((_, at) => at !== index)),
    moveItem(key, from, to) {
      const list = listIn(propsNow()[key]);
      if (from === to || !(from in list) || !(to in list)) return;
      changeList(key, () => list.toSpliced(from, 1).toSpliced(to, 0, list[from]));
    },
    setAttr: onAttr,
    newId: (prefix) => `${prefix}-${crypto.randomUUID().slice(0, 8)}`,
  };
}

/** A member without a value goes. */
const merged = (item: Stored, patch: Stored): Stored =>
  Object.fromEntries(Object.entries({ ...item, ...patch }).filter(([, one]) => one !== undefined));
