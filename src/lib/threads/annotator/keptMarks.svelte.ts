import { SvelteMap } from 'svelte/reactivity';
import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import type { AnnotatorTarget } from './annotated.svelte.ts';
import { sidecarSchema, type Mark } from './marks.ts';

type Sidecar = Pick<AnnotatorTarget, 'threadId' | 'sidecarPath'>;

/** By the addresses of the sidecars. */
const drawnOn = new SvelteMap<string, boolean>();
const asked = new Set<string>();

const written = (marks: readonly Mark[]) => JSON.stringify({ version: 1, marks });
const addressOf = ({ threadId, sidecarPath }: Sidecar) =>
  threadFileAssetPath(threadId, sidecarPath);

/** Whether something drawn on a picture is kept beside it; false until that is known. */
export function isDrawnOn(threadId: string, picture: string): boolean {
  const sidecar = { threadId, sidecarPath: `${picture}.json` };
  const address = addressOf(sidecar);
  if (!asked.has(address)) void ask(sidecar, address);
  return drawnOn.get(address) ?? false;
}

async function ask({ threadId, sidecarPath: path }: Sidecar, address: string): Promise<void> {
  asked.add(address);
  try {
    const { exists, bytes } = await getBridge().invoke('file:exists', { threadId, path });
    if (!drawnOn.has(address)) drawnOn.set(address, exists && bytes > written([]).length);
  } catch {
    // The picture just says nothing of it.
    asked.delete(address);
  }
}

/** What was drawn on a picture before; nothing when that cannot be read. */
export async function readMarks(sidecar: Sidecar): Promise<Mark[]> {
  const { threadId, sidecarPath: path } = sidecar;
  try {
    if (!(await getBridge().invoke('file:exists', { threadId, path })).exists) return [];
    const answer = await fetch(addressOf(sidecar), { cache: 'no-cache' });
    const kept = v.safeParse(sidecarSchema, answer.ok ? await answer.json() : null);
    return kept.success ? kept.output.marks : [];
  } catch {
    return [];
  }
}

export async function keepMarks(target: AnnotatorTarget, marks: readonly Mark[]): Promise<void> {
  const { threadId, sidecarPath: path, title } = target;
  const content = written(marks);
  await getBridge().invoke('file:writeContent', {
    path,
    content,
    threadId,
    label: title.slice(0, 255),
  });
  drawnOn.set(addressOf(target), marks.length > 0);
}
