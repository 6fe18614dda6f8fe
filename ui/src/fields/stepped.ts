export interface Steps {
  min?: number | undefined;
  max?: number | undefined;
  /** Anything that is no step forward counts as 1. */
  step?: number | undefined;
}

export function clamped(number: number, { min, max }: Steps): number {
  if (min !== undefined && number < min) return min;
  if (max !== undefined && number > max) return max;
  return number;
}

/** So many steps on, without the noise of binary fractions: 0.1 and 0.2 make 0.3. */
export function stepped(number: number, direction: number, options: Steps): number {
  const { step = 1 } = options;
  const stride = step > 0 ? step : 1;
  const decimals = Math.min(Math.max(decimalsOf(number), decimalsOf(stride)), 10);
  const raw = number + direction * stride;
  return clamped(decimals === 0 ? Math.round(raw) : Number(raw.toFixed(decimals)), options);
}

const decimalsOf = (number: number) => /\.(\d+)$/.exec(String(number))?.[1]?.length ?? 0;
