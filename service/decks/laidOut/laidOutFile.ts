import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import * as v from 'valibot';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { keepFile } from '../../common/officeFile.ts';
import type { Service } from '../../common/service.ts';

/** In pixels. */
export const CANVAS = { w: 1920, h: 1080 };

/** What the slides of a presentation share. */
export interface Look {
  visual_style: string | Stored;
  palette_id?: string | undefined;
}

const record = v.record(v.string(), v.unknown());

/** The file of slides that an agent lays out one by one. */
const laidOutFile = v.object({
  meta: v.object({
    title: v.string(),
    /** How many there will be. */
    slideCount: v.number(),
  }),
  visual_style: v.union([v.string(), record]),
  palette_id: v.optional(v.string()),
  canvas: v.object({ width: v.number(), height: v.number() }),
  slides: v.array(record),
});
export type LaidOutFile = v.InferOutput<typeof laidOutFile>;

/** Undefined for one that somebody else has made. */
export function readLaidOut(bytes: Uint8Array | undefined): LaidOutFile | undefined {
  if (!bytes) return undefined;
  try {
    const value: unknown = JSON.parse(new TextDecoder().decode(bytes));
    return v.is(laidOutFile, value) ? value : undefined;
  } catch {
    return undefined;
  }
}

export function storeLaidOut({ folder }: Pick<Service, 'folder'>, file: LaidOutFile): ArtifactFile {
  const bytes = new TextEncoder().encode(`${JSON.stringify(file)}\n`);
  return { path: COMPOSITION_FILE, ...keepFile({ folder }, bytes) };
}
