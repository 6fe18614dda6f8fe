import { fillActs, strokeActs, type Act } from '@dovrane/ui/acts/index.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { PALETTE } from './palette.ts';

/** Those that have names, and the words for one of one's own. */
export const offeredColours = () => ({
  palette: PALETTE.map(([hex, name]) => ({ hex, name: t(name) })),
  custom: {
    label: t('styleBar.ownColour'),
    fieldLabel: t('styleBar.colourField'),
    pickLabel: t('styleBar.pickColour'),
    applyLabel: t('styleBar.applyColour'),
  },
});

/** The colours of an area and of its outline; "none" paints nothing. */
export function colourActs(
  { fill, stroke }: { fill: string; stroke: string },
  { setFill, setStroke }: Record<'setFill' | 'setStroke', (colour: string) => void>,
): Act[] {
  const { palette, custom } = offeredColours();
  const state = (value: string, set: (colour: string) => void) => ({
    value: value === 'none' ? null : value,
    set: (colour: string | null) => set(colour ?? 'none'),
  });
  return [
    ...fillActs(state(fill, setFill), palette, {
      label: t('styleBar.fill'),
      none: t('styleBar.noFill'),
      custom,
    }),
    ...strokeActs(state(stroke, setStroke), palette, {
      label: t('styleBar.stroke'),
      none: t('contextBar.noStroke'),
      custom,
    }),
  ];
}
