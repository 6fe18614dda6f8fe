import type { DesignLook } from '@dovrane/engines/deck/edit/records.ts';
import type { NamedColour } from '@dovrane/ui';
import type { EditorTranslator } from '../texts/editorTexts.ts';

export type Palette = Pick<DesignLook, 'bg' | 'ink' | 'title' | 'accents'>;

/** The colours of a design, each once. */
export function paletteSwatches(
  palette: Palette | null | undefined,
  t: EditorTranslator,
): NamedColour[] {
  if (!palette) return [];
  const named = [
    { colour: palette.bg, name: t('pnlPaletteBackground') },
    { colour: palette.ink, name: t('pnlText') },
    { colour: palette.title, name: t('pnlTitle') },
    ...palette.accents.map((colour, at) => ({
      colour,
      name: t('pnlPaletteAccent', { n: at + 1 }),
    })),
  ];
  const swatches = new Map<string, NamedColour>();
  for (const { colour, name } of named) {
    const hex = `#${colour.replace(/^#/, '').toLowerCase()}`;
    if (/^#[0-9a-f]{6}$/.test(hex) && !swatches.has(hex)) swatches.set(hex, { hex, name });
  }
  return [...swatches.values()];
}
