/** A picture, a film or a sound, and what is known of it. */
export interface MediaRef {
  /** "asset": `value` is the path of a file that comes along, "url": an address. */
  mode: 'asset' | 'url';
  value: string;
  alt: string;
  /** The natural size of a picture. */
  width?: number;
  height?: number;
  /** The address of a tiny, blurred picture, shown until the large one is there. */
  lqip?: string;
  credit?: string;
  license?: string;
  /** Of films: "16:9", "9:16", "1:1" or "4:3". */
  aspectRatio?: string;
  captions?: readonly Track[];
  descriptions?: readonly Track[];
  /** The address of a file with chapters. */
  chapters?: string;
}

/** What is said in a film or a sound, as a file of captions. */
export interface Track {
  kind: string;
  src: string;
  srclang: string;
  label: string;
  default: boolean;
}

const text = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? `${value}` : '';
const size = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : undefined;

/** None when nothing was chosen. Whoever writes an address alone means what lies there. */
export function mediaIn(stored: unknown): MediaRef | undefined {
  if (typeof stored === 'string') return stored ? mediaIn({ value: stored }) : undefined;
  if (typeof stored !== 'object' || stored === null) return undefined;
  const own: Readonly<Record<string, unknown>> = { ...stored };
  const value = text(own['value']);
  if (!value) return undefined;
  const kept = {
    width: size(own['width']),
    height: size(own['height']),
    lqip: text(own['lqip']) || undefined,
    credit: text(own['credit']) || undefined,
    license: text(own['license']) || undefined,
    aspectRatio: text(own['aspectRatio']) || undefined,
    captions: tracksIn(own['captions']),
    descriptions: tracksIn(own['descriptions']),
    chapters: text(own['chapters']) || undefined,
  };
  const known = Object.entries(kept).filter(([, one]) => one !== undefined);
  return {
    mode: own['mode'] === 'asset' || (own['mode'] !== 'url' && !isAddress(value)) ? 'asset' : 'url',
    value,
    alt: text(own['alt']),
    ...Object.fromEntries(known),
  };
}

/** Whether it leads somewhere by itself, and not to a file beside the lesson. */
export const isAddress = (value: string): boolean => /^([a-z][\w+.-]*:|\/|#|\?)/i.test(value);

/** A sound names one file of captions, a film several in their languages. */
function tracksIn(stored: unknown): Track[] | undefined {
  const listed = Array.isArray(stored) ? stored : stored == null ? [] : [stored];
  const tracks = listed.flatMap((one: unknown): Track[] => {
    const track: Readonly<Record<string, unknown>> =
      typeof one === 'string' ? { src: one } : typeof one === 'object' ? { ...one } : {};
    const src = text(track['src']);
    if (!src) return [];
    return [
      {
        kind: text(track['kind']) || 'captions',
        src,
        srclang: text(track['srclang']),
        label: text(track['label']),
        default: track['default'] === true,
      },
    ];
  });
  return tracks.length > 0 ? tracks : undefined;
}
