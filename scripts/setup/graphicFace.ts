import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parentPort } from 'node:worker_threads';
import { brotliCompressSync, constants } from 'node:zlib';
import fontverter from 'fontverter';
import { cutFace } from './cutFace.ts';
import { readFaceData } from './faceData.ts';
import { renameFont } from './renameFont.ts';

// A thread that makes the files of one face after the other. All three have the same name: WOFF2 for pages and exports,
// TTF for whoever draws its letters by hand, and JSON with the widths that lines go by.

export interface GraphicFaceTask {
  source: string;
  family: string;
  style: string;
  notice: string;
}

const served = join(import.meta.dirname, '../../static/slides/fonts');

async function makeFace({ source, family, style, notice }: GraphicFaceTask): Promise<string> {
  const cut = await cutFace(readFileSync(source), 'graphic');
  const font = renameFont(Buffer.from(cut), { family, style, licence: notice });
  const data = Buffer.from(JSON.stringify(readFaceData(font)));
  const hash = createHash('sha256').update(font).update(data).digest('hex').slice(0, 10);
  const name = `${family} ${style}`.toLowerCase().replaceAll(' ', '-');
  const write = (ending: string, content: Buffer) =>
    writeFileSync(join(served, `${name}.${hash}.${ending}`), content);
  write('ttf', font);
  write('woff2', await fontverter.convert(font, 'woff2'));
  write('json', data);
  const params = { [constants.BROTLI_PARAM_QUALITY]: 6 };
  write('json.br', brotliCompressSync(data, { params }));
  return `${name}.${hash}`;
}

parentPort?.on('message', async (task: GraphicFaceTask) => {
  // oxlint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
  parentPort?.postMessage(await makeFace(task));
});
