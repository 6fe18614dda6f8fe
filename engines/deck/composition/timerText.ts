/** Seconds as timers show them. */
export function timerText(seconds: number, format: 'mm:ss' | 'seconds' | 'hh:mm:ss'): string {
  if (format === 'seconds') return String(Math.ceil(seconds));
  const whole = Math.floor(seconds);
  const minutes = Math.floor(whole / 60);
  const parts =
    format === 'hh:mm:ss'
      ? [Math.floor(minutes / 60), minutes % 60, whole % 60]
      : [minutes, whole % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
