import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { GRAPHIC_FAMILIES } from '../../engines/fonts/families.ts';
import type { GraphicFaceTask } from './graphicFace.ts';

const packages = join(import.meta.dirname, '../../node_modules');

/** Makes the files of all faces, and answers what `engines/graphics/fonts/` finds them by. */
export async function makeGraphicFamilies() {
  const families = GRAPHIC_FAMILIES.map((family) => ({
    ...family,
    notice: noticeOf(family.source),
  }));
  const tasks = families.flatMap(({ inside, source, notice, faces }) =>
    faces.map(({ weight, italic, file }) => ({
      source: join(packages, source, file),
      family: inside,
      style: `${weight}${italic ? ' Italic' : ''}`,
      notice,
    })),
  );
  const files = await inThreads(tasks);
  return families.map(({ name, like, notice, faces }) => ({
    name,
    like,
    notice,
    faces: faces.map(({ weight, italic }) => ({ weight, italic, file: files.shift() })),
  }));
}

/** Packing a font takes up to half a second, so every core does some. */
async function inThreads(tasks: readonly GraphicFaceTask[]): Promise<string[]> {
  const files: string[] = [];
  const waiting = [...tasks.entries()];
  const work = async () => {
    const worker = new Worker(new URL('graphicFace.ts', import.meta.url));
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [place, task] = next;
      // oxlint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
      worker.postMessage(task);
      [files[place]] = await once(worker, 'message');
    }
    await worker.terminate();
  };
  await Promise.all(Array.from({ length: availableParallelism() }, work));
  return files;
}

/** Goes along with the font, wherever it is embedded. */
function noticeOf(source: string): string {
  const [copyright = ''] = readFileSync(join(packages, source, 'LICENSE_FONT'), 'utf8').split('\n');
  return `${copyright.trim()}\nSIL Open Font License 1.1: https://openfontlicense.org`;
}
