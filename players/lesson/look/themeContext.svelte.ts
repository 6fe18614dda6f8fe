import { loadOutlines } from '@dovrane/engines/icons/iconTables.ts';
import type { IconProvider, Outline, Outlines } from '@dovrane/engines/icons/outlines.ts';
import { iconSetOf } from '@dovrane/engines/themes/iconsOfTheme.ts';
import { drawsLate } from '../context/lateDrawing.ts';
import { getContext, setContext } from 'svelte';
import { offlineOutlines } from './offlineIcons.ts';

/** The theme of a lesson, as far as its icons go by it. */
export interface ThemeContext {
  readonly id: string;
  readonly provider: IconProvider;
  readonly strokeWidth: number;
  /** The icons of each set that have come, by their names. */
  readonly outlines: Readonly<Partial<Record<IconProvider, Outlines>>>;
  /** Finds an icon that stands nowhere there; players without a service have nobody to ask. */
  readonly findOutline?: FindOutline | undefined;
}

export type FindOutline = (
  provider: IconProvider,
  name: string,
  strokeWidth: number,
) => Promise<Outline | undefined>;

export const themeCtx = 'themeCtx';

const FIND = 'dovrane.lesson.findOutline';

/** For whoever has somebody to ask, around players and blocks. */
export const provideFindOutline = (find: FindOutline): void => {
  setContext(FIND, find);
};

/** For whoever draws blocks of a lesson; call it while the component begins. The theme may change. */
export function provideTheme(
  id: () => string,
  findOutline: FindOutline | undefined = getContext<FindOutline | undefined>(FIND),
): ThemeContext {
  const style = $derived(iconSetOf(id()));
  let loaded = $state.raw<{ provider: IconProvider; outlines: Outlines }>();

  $effect(() => {
    const { provider, strokeWidth } = style;
    let isOver = false;
    const load = async () => {
      const outlines = await loadOutlines(provider, strokeWidth);
      if (!isOver) loaded = { provider, outlines };
    };
    drawsLate(load().catch((error) => console.warn('[icons]', error)));
    return () => {
      isOver = true;
    };
  });

  const outlines = $derived.by(() => {
    const { provider } = style;
    const own = loaded?.provider === provider ? loaded.outlines : {};
    return { [provider]: { ...own, ...offlineOutlines(provider) } };
  });

  return setContext<ThemeContext>(themeCtx, {
    get id() {
      return id();
    },
    get provider() {
      return style.provider;
    },
    get strokeWidth() {
      return style.strokeWidth;
    },
    get outlines() {
      return outlines;
    },
    findOutline,
  });
}

export const getThemeContext = (): ThemeContext | undefined =>
  getContext<ThemeContext | undefined>(themeCtx);
