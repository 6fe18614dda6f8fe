import { getContext, hasContext, setContext } from 'svelte';

/** Where the block stands that a component belongs to. Blocks that an editor draws by themselves stand nowhere. */
export interface BlockContext {
  readonly sectionIndex: number | undefined;
  readonly blockIndex: number | undefined;
  /** Its section is being read: where all stand one below the other, time runs in this one alone. */
  readonly isActive: boolean;
  /** Its check keeps the answer to itself. */
  readonly inert: boolean;
}

export interface SectionContext {
  readonly current: number;
  readonly isActive?: boolean;
}

const BLOCK = 'dovrane.lesson.block';
const SECTION = 'dovrane.lesson.section';

/** Set by hosts that draw single blocks outside a played lesson: what is typed or answered there is kept nowhere. */
export const noStorageCtx = 'dovrane.lesson.noStorage';

export const provideSection = (section: SectionContext): void => {
  setContext(SECTION, section);
};

/** `blockIndex` is read whenever somebody asks. */
export function provideBlock(blockIndex: () => number | undefined): void {
  const section = getContext<SectionContext | undefined>(SECTION);
  const inert = hasContext(noStorageCtx) && getContext(noStorageCtx) === true;
  setContext<BlockContext>(BLOCK, {
    get sectionIndex() {
      return section?.current;
    },
    get blockIndex() {
      return blockIndex();
    },
    get isActive() {
      return section?.isActive ?? false;
    },
    inert,
  });
}

const NOWHERE: BlockContext = {
  sectionIndex: undefined,
  blockIndex: undefined,
  isActive: false,
  inert: true,
};

export const getBlockContext = (): BlockContext =>
  getContext<BlockContext | undefined>(BLOCK) ?? NOWHERE;
