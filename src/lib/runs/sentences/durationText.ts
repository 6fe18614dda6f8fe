const SECOND = 1_000;
const UNITS = [
  { unit: 'h', seconds: 3_600 },
  { unit: 'min', seconds: 60 },
  { unit: 's', seconds: 1 },
];

/** How long something took, in its two largest units: "300 ms", "12 s", "3 min 20 s". */
export function durationText(ms: number): string {
  if (ms > 0 && ms < SECOND) return `${Math.round(ms)}\u00A0ms`;
  return elapsedText(ms);
}

/** The same for what goes on: whole seconds, which a page can count. */
export function elapsedText(ms: number): string {
  let rest = Math.max(0, Math.floor(ms / SECOND));
  const parts = UNITS.flatMap(({ unit, seconds }) => {
    const count = Math.floor(rest / seconds);
    rest -= count * seconds;
    return count > 0 ? [`${count}\u00A0${unit}`] : [];
  });
  return parts.slice(0, 2).join(' ') || '0\u00A0s';
}
