export interface VttCue {
  /** In seconds. */
  start: number;
  end: number;
  text: string;
}

const ARROW = '-->';

/** What a file of captions says, and when. A time that nobody can read takes its words along. */
export function parseVtt(file: string): VttCue[] {
  const lines = file.replaceAll('\r', '').split('\n');
  const cues: VttCue[] = [];
  for (let at = 0; at < lines.length; at += 1) {
    const [from, to] = lines[at]?.split(ARROW) ?? [];
    if (from === undefined || to === undefined) continue;
    const start = readStamp(from);
    const end = readStamp(to);
    if (Number.isNaN(start) || Number.isNaN(end)) continue;
    const rest = lines.slice(at + 1);
    const blank = rest.findIndex((line) => line.trim() === '');
    const words = blank < 0 ? rest : rest.slice(0, blank);
    cues.push({ start, end, text: words.join('\n').trim() });
    at += words.length;
  }
  return cues.toSorted((one, other) => one.start - other.start);
}

/** What follows a time says where the words stand. */
function readStamp(side: string): number {
  const [stamp = ''] = side.trim().split(/\s/);
  const [, hours = 0, minutes, seconds] =
    /^(?:(\d+):)?([0-5]?\d):([0-5]?\d[.,]\d{1,3})$/.exec(stamp) ?? [];
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds?.replace(',', '.'));
}

/** At its end it is silent again; of two at once, the later one is heard. */
export const cueAt = (cues: readonly VttCue[], seconds: number): VttCue | undefined =>
  cues.findLast(({ start, end }) => start <= seconds && seconds < end);
