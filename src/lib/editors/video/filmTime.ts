/** A time of a film, as people write it: "1:05.3". */
export function filmTime(seconds: number, decimals = 1): string {
  const rounded = Number(Math.max(0, seconds).toFixed(decimals));
  const hours = Math.floor(rounded / 3600);
  const minutes = Math.floor(rounded / 60) % 60;
  const rest = (rounded % 60).toFixed(decimals).padStart(decimals > 0 ? 3 + decimals : 2, '0');
  return hours > 0 ? `${hours}:${String(minutes).padStart(2, '0')}:${rest}` : `${minutes}:${rest}`;
}

/** Reads "1:05.3", "65.3" and "65,3"; undefined for anything else. */
export function readFilmTime(text: string): number | undefined {
  const written = text.trim().replace(',', '.');
  if (!/^(?:\d+:){0,2}\d+(?:\.\d*)?$/.test(written)) return undefined;
  return written.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);
}
