import { sniffImage, type SniffedImage } from '../../office/sniffImage.ts';

export interface PlannedImage {
  name: string;
  bytes: Uint8Array;
  /** "image/png" and its like. */
  type: string;
  /** The size to decode it at. */
  width: number;
  height: number;
  /** That is less than its own. */
  smaller: boolean;
}

const MOST_IMAGES = 500;
const MOST_PIXELS = 50_000_000;
const MOST_PIXELS_TOGETHER = 400_000_000;
/** What all of them may take once they are decoded. */
const BUDGET = 32_000_000;
/** The longest sides, tried in turn until all pictures fit. */
const SIDES = [2048, 1400, 1000, 700, 500];

type Candidate = SniffedImage & { name: string; bytes: Uint8Array };

/** Which pictures of a document are decoded, and how large; the others show their frames. */
export function planDocumentImages(
  images: Iterable<readonly [name: string, bytes: Uint8Array]>,
): PlannedImage[] {
  const candidates = candidatesIn(images);
  let plan: PlannedImage[] = [];
  for (const side of SIDES) {
    plan = planAt(side, candidates);
    if (plan.length === candidates.length) break;
  }
  return plan;
}

function candidatesIn(images: Iterable<readonly [string, Uint8Array]>): Candidate[] {
  const candidates: Candidate[] = [];
  let together = 0;
  for (const [name, bytes] of images) {
    const found = sniffImage(bytes);
    const pixels = found ? found.width * found.height : Infinity;
    if (!found || pixels > MOST_PIXELS || together + pixels > MOST_PIXELS_TOGETHER) continue;
    together += pixels;
    candidates.push({ ...found, name, bytes });
    if (candidates.length === MOST_IMAGES) break;
  }
  return candidates;
}

function planAt(side: number, candidates: readonly Candidate[]): PlannedImage[] {
  const plan: PlannedImage[] = [];
  let used = 0;
  for (const { kind, name, bytes, ...own } of candidates) {
    const scale = Math.min(1, side / Math.max(own.width, own.height));
    const width = Math.max(1, Math.round(own.width * scale));
    const height = Math.max(1, Math.round(own.height * scale));
    if (used + width * height > BUDGET) continue;
    used += width * height;
    plan.push({ name, bytes, type: `image/${kind}`, width, height, smaller: scale < 1 });
  }
  return plan;
}
