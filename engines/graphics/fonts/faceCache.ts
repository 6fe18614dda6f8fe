import * as v from 'valibot';
import { fetchPackageFile } from '../../fonts/packageFiles.ts';
import { fontUrl } from '../../fonts/fontLoader.ts';
import { FaceDataSchema, type FaceData } from '../text/faceData.ts';
import type { FaceLookup } from '../text/layoutBoardText.ts';
import { boardFaceFor } from './boardFonts.ts';

export interface FaceCache {
  faceOf: FaceLookup;
}

/**
 * The widths of letters, fetched when a text first asks for them. A page hands in a map that tells who has read it when
 * it changes, so that texts are laid out again once their faces are there.
 */
export function createFaceCache(faces: Map<string, FaceData | 'none'> = new Map()): FaceCache {
  const started = new Set<string>();
  return {
    faceOf(run) {
      const face = boardFaceFor(run);
      if (!face) return undefined;
      const address = fontUrl(`${face.file}.json`);
      const known = faces.get(address);
      if (known) return known === 'none' ? undefined : known;
      if (typeof document !== 'undefined' && !started.has(address)) {
        started.add(address);
        void fetchFace(address).then((data) => faces.set(address, data));
      }
      return 'pending';
    },
  };
}

async function fetchFace(address: string): Promise<FaceData | 'none'> {
  try {
    const answer = await fetchPackageFile(address);
    if (answer.ok) return v.parse(FaceDataSchema, await answer.json());
  } catch (error) {
    console.warn(`[fonts] ${address} could not be read:`, error);
  }
  return 'none';
}
