import { PACKAGE_MANIFEST } from '../../office/openDvPackage.ts';
import { writeZip } from '../../office/zip.ts';
import type { Stored } from '../kinds/members.ts';
import { FLOW_META_KEYS } from './metaKeys.ts';

type FlowMeta = Partial<
  Record<(typeof FLOW_META_KEYS)[number] | 'slug' | 'locale', string | boolean>
>;

/** A file that a lesson names, by the path under which it does. */
export interface FlowAsset {
  path: string;
  bytes: Uint8Array;
}

const ENTRY = 'flow.json';

/** What people send each other: a lesson with everything that it shows, as `.dvf`. */
export function writeFlowPackage(
  flow: Stored,
  meta: FlowMeta,
  assets: readonly FlowAsset[] = [],
): Uint8Array<ArrayBuffer> {
  const { slug, locale, title } = meta;
  const json = (value: unknown) => ({ bytes: new TextEncoder().encode(JSON.stringify(value)) });
  const manifest = { kind: FLOW_PACKAGE, entry: ENTRY, source: 'flow-editor', slug, locale, title };
  return writeZip([
    { name: PACKAGE_MANIFEST, content: json(manifest) },
    { name: ENTRY, content: json({ meta, flow }) },
    ...assets.map(({ path, bytes }) => ({
      name: path,
      content: { bytes, isPacked: PACKED.test(path) },
    })),
  ]);
}

/** How the manifest of such a package calls what is in it. */
export const FLOW_PACKAGE = 'learning_flow';

const PACKED = /\.(jpe?g|png|webp|avif|gif|mp4|webm|mov|mp3|m4a|ogg|opus|zip|docx|xlsx|pptx|pdf)$/i;

/** What a lesson says of itself, for the record beside it. */
export const metaOfFlow = (flow: Stored): FlowMeta =>
  Object.fromEntries(
    [...FLOW_META_KEYS, 'locale'].flatMap((key) => {
      const value = flow[key];
      return typeof value === 'string' || typeof value === 'boolean' ? [[key, value]] : [];
    }),
  );
