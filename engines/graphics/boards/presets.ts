/** A size that boards are often made in. */
export interface BoardPreset {
  id: string;
  width: number;
  height: number;
  group: 'screen' | 'social' | 'print';
}

/** Printed ones in the 96 dots of an inch that a page has. */
export const BOARD_PRESETS: readonly BoardPreset[] = [
  { id: 'canvas', width: 1200, height: 800, group: 'screen' },
  { id: 'slide', width: 1920, height: 1080, group: 'screen' },
  { id: 'phone', width: 390, height: 844, group: 'screen' },
  { id: 'square', width: 1080, height: 1080, group: 'social' },
  { id: 'story', width: 1080, height: 1920, group: 'social' },
  { id: 'banner', width: 1200, height: 630, group: 'social' },
  { id: 'a4', width: 794, height: 1123, group: 'print' },
  { id: 'a4-landscape', width: 1123, height: 794, group: 'print' },
  { id: 'a3', width: 1123, height: 1587, group: 'print' },
  { id: 'card', width: 321, height: 208, group: 'print' },
];

export const presetForSize = (width: number, height: number): BoardPreset | undefined =>
  BOARD_PRESETS.find((preset) => preset.width === width && preset.height === height);
