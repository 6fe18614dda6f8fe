import * as v from 'valibot';

/** A UUID, to be put into larger patterns. */
export const UUID_PATTERN = '[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}';
/** The same with a real version and variant digit. */
export const UUID_VERSIONED_PATTERN =
  '[0-9a-f]{8}-[0-9a-f]{4}-[1-8][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}';

/** The public id of one published version of a site. */
export const SITE_VERSION_ID_PATTERN = /^[a-z2-7]{8}$/;

const anyCaseUuid = new RegExp(`^${UUID_PATTERN}$`, 'i');
const lowerCaseUuid = new RegExp(`^${UUID_PATTERN}$`);

export function isUuidLike(text: string): boolean {
  return anyCaseUuid.test(text);
}

/** For places where two spellings of one id would count as two: keys, addresses, file names. */
export function isLowerCaseUuid(text: string): boolean {
  return lowerCaseUuid.test(text);
}

export const uuidSchema = v.pipe(
  v.string((issue) =>
    issue.input === undefined ? 'A valid UUID (GUID) is required.' : 'Invalid UUID format.',
  ),
  v.check(isUuidLike, 'Invalid UUID format.'),
);

export function isUuid(value: unknown): value is string {
  return v.is(uuidSchema, value);
}

export const siteVersionIdSchema = v.pipe(v.string(), v.regex(SITE_VERSION_ID_PATTERN));

/** The id of an artefact: a UUID, written bare or with the prefix "art_". */
export type ArtifactId = string;

const artifactPrefix = 'art_';

export function bareArtifactId(id: ArtifactId): string {
  return id.startsWith(artifactPrefix) ? id.slice(artifactPrefix.length) : id;
}

export function prefixedArtifactId(id: ArtifactId): string {
  return id.startsWith(artifactPrefix) ? id : artifactPrefix + id;
}
