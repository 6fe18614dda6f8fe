import * as v from 'valibot';
import type { LoroDoc } from '../together/loro.ts';
import { isSiteTextFile } from './siteFiles.ts';

/** What the document of a web page consists of. */

export const metaSchema = v.object({
  /** The path of the page that comes first. */
  entry: v.string(),
  title: v.string(),
  assetsDir: v.nullable(v.string()),
});
export type PageMeta = v.InferOutput<typeof metaSchema>;

export const assetSchema = v.object({
  sha256: v.pipe(v.string(), v.regex(/^[0-9a-f]{64}$/)),
  sizeBytes: v.number(),
  mimeType: v.string(),
});
/** A file that is only named. */
export type PageAsset = v.InferOutput<typeof assetSchema>;

export type PageFile = { path: string } & ({ text: string } | { asset: PageAsset });

/** Stands in the list for a file whose text is shared. */
export const TEXT = 'text';
export const metaOf = (loro: LoroDoc) => loro.getMap('meta');
export const listOf = (loro: LoroDoc) => loro.getMap('files');
/** Each by its own name, which may hold no slash: two who make the same file write into one text. */
export const textIn = (loro: LoroDoc, path: string) =>
  loro.getText(`file ${path.replaceAll('/', '\n')}`);

/** Editors count the end of a line as one letter. */
export const unixLines = (text: string) => text.replaceAll('\r\n', '\n');

export const isHeldAsText = (path: string, text: string) =>
  isSiteTextFile(path, new TextEncoder().encode(text).length);
