import * as v from 'valibot';

/** What an artefact shows of itself in lists: a presentation of one slide, which mostly is a picture alone. */
export interface ArtifactCover {
  visual_style: unknown;
  palette_id: unknown;
  canvas?: unknown;
  /** As its author laid it out: whoever draws it checks it. */
  slides: readonly [slide: unknown];
}

/** A picture among the files of an artefact, or a file that is drawn for whoever asks for a width. */
interface CoverPicture {
  path: string;
  /** Of the file, so that only another one is fetched again. */
  digest: string;
}

export const coverOfPicture = ({ path, digest }: CoverPicture): ArtifactCover => ({
  visual_style: null,
  palette_id: null,
  slides: [
    {
      id: 'cover',
      background: { variant: 'image', image: { value: path, digest } },
      objects: [],
    },
  ],
});

const pictureAlone = v.object({
  background: v.object({
    variant: v.literal('image'),
    image: v.object({ value: v.string(), digest: v.string() }),
  }),
  objects: v.strictTuple([]),
});

/** Undefined for a slide that has to be drawn. */
export function pictureIn({ slides: [slide] }: ArtifactCover): CoverPicture | undefined {
  if (!v.is(pictureAlone, slide)) return undefined;
  const { value: path, digest } = slide.background.image;
  return { path, digest };
}

const laidOut = v.object({
  visual_style: v.optional(v.unknown(), null),
  palette_id: v.optional(v.unknown(), null),
  canvas: v.optional(v.unknown()),
  slides: v.array(v.unknown()),
});

const slideOfObjects = v.looseObject({ objects: v.array(v.unknown()) });

/** How a presentation begins that was laid out as objects; null when it has no such slide yet. */
export function coverOfComposition(composition: unknown): ArtifactCover | null {
  const read = v.safeParse(laidOut, composition);
  if (!read.success) return null;
  const [slide] = read.output.slides;
  return v.is(slideOfObjects, slide) ? { ...read.output, slides: [slide] } : null;
}
