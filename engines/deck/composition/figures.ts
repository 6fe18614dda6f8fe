interface Writing {
  decimals: number;
  /** Between thousands. */
  separator: string;
  prefix: string;
  suffix: string;
}

/** Files ask for as many as they like. */
const MOST_DECIMALS = 20;

export function countText(value: number, { decimals, separator, prefix, suffix }: Writing): string {
  const shown = Math.min(MOST_DECIMALS, Math.max(0, Math.round(decimals)));
  const [whole = '', rest] = value.toFixed(shown).split('.');
  const grouped = separator && whole.replaceAll(/\B(?=(\d{3})+$)/g, () => separator);
  return `${prefix}${grouped || whole}${rest === undefined ? '' : `.${rest}`}${suffix}`;
}

/** How far something has come that begins fast and ends slowly. */
export const easeOut = (share: number): number => 1 - (1 - share) ** 3;

interface Progress {
  value: number;
  maxValue: number;
  labelFormat: 'percent' | 'value' | 'custom';
  customLabel: string;
}

/** In percent. */
export const filledPart = ({ value, maxValue }: Pick<Progress, 'value' | 'maxValue'>): number =>
  maxValue === 0 ? 0 : Math.min(100, (value / maxValue) * 100);

export function progressLabel(progress: Progress): string {
  const { value, maxValue, labelFormat, customLabel } = progress;
  if (labelFormat === 'value') return `${value}/${maxValue}`;
  return (labelFormat === 'custom' && customLabel) || `${Math.round(filledPart(progress))}%`;
}
