import { loadSharp } from '../../common/sharp.ts';

export interface PictureFacts {
  /** In pixels, as the picture is looked at. */
  width: number;
  height: number;
  /** When it was taken, as its camera wrote it: "2026-05-03 14:05"; undefined when it does not say. */
  taken: string | undefined;
}

/** Reads the beginning of a file; undefined when it is no picture. */
export async function pictureFacts(place: string): Promise<PictureFacts | undefined> {
  const sharp = await loadSharp();
  try {
    const { autoOrient, exif } = await sharp(place).metadata();
    return { ...autoOrient, taken: exif && takenAt(exif) };
  } catch {
    // Whatever the library says of broken bytes: it is no picture.
    return undefined;
  }
}

/** The entry that leads to what the camera tells, and the one in it that says when. */
const CAMERA = 0x8769;
const TAKEN = 0x9003;
/** "2026:05:03 14:05:12", with a zero at its end. */
const DATE_BYTES = 20;

/** Reads the day and time out of the notes of a camera: a small table that leads to another one. */
function takenAt(exif: Buffer): string | undefined {
  const notes = exif.subarray(exif.toString('latin1', 0, 4) === 'Exif' ? 6 : 0);
  const isLittle = notes.toString('latin1', 0, 2) === 'II';
  const number = (at: number, length: 2 | 4): number | undefined => {
    if (at < 0 || at + length > notes.length) return undefined;
    return isLittle ? notes.readUIntLE(at, length) : notes.readUIntBE(at, length);
  };
  const entry = (table: number | undefined, wanted: number): number | undefined => {
    if (table === undefined) return undefined;
    const entries = number(table, 2) ?? 0;
    for (let index = 0; index < entries; index += 1) {
      const at = table + 2 + index * 12;
      if (number(at, 2) === wanted) return number(at + 8, 4);
    }
    return undefined;
  };
  const place = entry(entry(number(4, 4), CAMERA), TAKEN);
  if (place === undefined) return undefined;
  const written = notes.toString('latin1', place, place + DATE_BYTES);
  const [, year, month, day, time] = /^(\d{4}):(\d\d):(\d\d) (\d\d:\d\d)/.exec(written) ?? [];
  const date = `${year}-${month}-${day}`;
  return year === undefined || Number.isNaN(Date.parse(date)) ? undefined : `${date} ${time}`;
}
