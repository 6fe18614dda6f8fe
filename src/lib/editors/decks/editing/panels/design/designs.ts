import type { DesignLook } from '@dovrane/engines/deck/edit/records.ts';
import { themeWithPalette } from '@dovrane/engines/themes/findTheme.ts';
import { OFFERED_THEMES } from '@dovrane/engines/themes/offeredThemes.ts';
import type { EditorTranslator } from '../../texts/editorTexts.ts';

/** A look that a presentation can take on. */
export interface OfferedDesign extends DesignLook {
  id: string;
  /** Other colours of the same design have a number. */
  paletteId: string;
  name: string;
}

export function offeredDesigns(t: EditorTranslator): OfferedDesign[] {
  return OFFERED_THEMES.flatMap((id) => {
    const palettes = ['', ...(themeWithPalette(id).palettes ?? []).map((palette) => palette.id)];
    return palettes.map((paletteId, at) => ({
      id,
      paletteId,
      name: at === 0 ? t(`designs.${id}`) : `${t(`designs.${id}`)} ${at + 1}`,
      ...lookOf(id, paletteId),
    }));
  });
}

function lookOf(id: string, paletteId: string): DesignLook {
  const { colors, fonts } = themeWithPalette(id, paletteId);
  const { primary, secondary, accent, primaryLight, primaryDark, info } = colors;
  const digits = (colour: string) => colour.replace('#', '');
  return {
    bg: digits(colors.background),
    ink: digits(colors.text),
    title: digits(primary),
    accents: [primary, accent, secondary, primaryLight, primaryDark, info].map(digits),
    displayFont: fonts.heading,
    bodyFont: fonts.body,
  };
}
