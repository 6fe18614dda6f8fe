import { openDvPackage } from '../../office/openDvPackage.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { FLOW_PACKAGE, metaOfFlow, type FlowAsset } from './flowPackage.ts';
import { lessonInEntry } from './lesson.ts';

export interface ReadFlowPackage {
  /** With what its package says of it. */
  flow: Stored;
  meta: ReturnType<typeof metaOfFlow>;
  assets: FlowAsset[];
}

/** What a package from before held of everything that was ever written in a lesson. Nobody takes that over. */
const RECORD = /(^|\/)flow\.dvo$/;

/** Throws what a person can read, in English, for a file that is no lesson. */
export function readFlowPackage(bytes: Uint8Array): ReadFlowPackage {
  const { manifest, entry, assetPaths, readAsset } = openDvPackage(bytes);
  if (manifest.kind !== FLOW_PACKAGE)
    throw new Error(`Not a flow package (kind: ${manifest.kind || '?'})`);
  const stored = recordIn(JSON.parse(new TextDecoder().decode(entry)));
  const isWrapped = stored['flow'] !== undefined && stored['meta'] !== undefined;
  const flow = lessonInEntry(stored);
  if (!Array.isArray(flow['sections']))
    throw new Error(
      `Corrupt flow entry: ${isWrapped ? 'wrapped flow missing sections' : 'missing sections'}`,
    );
  const assets = assetPaths.flatMap((path) => {
    if (RECORD.test(path)) return [];
    const content = readAsset(path);
    return content ? { path, bytes: content } : [];
  });
  return { flow, meta: metaOfFlow(flow), assets };
}
