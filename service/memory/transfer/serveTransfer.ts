import { openZip, readEntry, sizeOfEntry } from '@dovrane/engines/office/zip.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import type { Hono } from 'hono';
import * as v from 'valibot';
import { transferRoutes, type ImportPlan } from '#lib/memory/channels.ts';
import { MEGABYTE, readBytes, refuseLarge } from '../../common/body.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { problem, refuse } from '../../common/refusal.ts';
import { savedAs } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { changeMemories } from '../memories.ts';
import { EXPORT_FORMATS, exportFile } from './exportFile.ts';
import { applyPlan, planImport, type Plan } from './importPlan.ts';
import { readMemoryFile, type FiledMemory } from './memoryText.ts';

const LARGEST_FILE = 4 * MEGABYTE;
const LARGEST_UNPACKED = 32 * MEGABYTE;
const KEPT_FOR = 60 * 60 * 1000;
const MOST_KEPT = 20;

/** Takes memories along as files, and brings them back. Planned files are kept in mind alone, never on the disk. */
export function openTransfer() {
  const kept = new Map<string, { filed: FiledMemory[]; at: number }>();
  const keyOf = (accountId: string, etag: string) => `${accountId} ${etag}`;

  const keep = (service: Service, key: string, filed: FiledMemory[]) => {
    const now = service.clock.now();
    kept.delete(key);
    kept.set(key, { filed, at: now });
    const oldest = [...kept].slice(0, -MOST_KEPT);
    const old = [...kept].filter(([, { at }]) => now - at > KEPT_FOR);
    for (const [gone] of [...oldest, ...old]) kept.delete(gone);
  };

  return {
    routes(app: Hono<Env>, service: Service) {
      app.get('/v1/memory/export', (c) => {
        const format = v.safeParse(v.picklist(EXPORT_FORMATS), c.req.query('format'));
        if (!format.success) return problem(c, refuse(400, 'There is no such format.'));
        const day = new Date(service.clock.now()).toISOString().slice(0, 10);
        c.header('Content-Type', 'application/zip');
        c.header('Content-Disposition', savedAs(`memories-${day}.zip`));
        return c.body(exportFile(service, c.get('account').id, format.output));
      });
      app.post(transferRoutes['memory:planImport'].address, async (c) => {
        const bytes = await readBytes(c.req.raw, LARGEST_FILE);
        if (!bytes) return refuseLarge(c);
        const filed = readImport(bytes);
        if (!filed) {
          const reason = 'memory-import-unreadable';
          return problem(
            c,
            refuse(422, 'The file holds no memories that can be read.', { reason }),
          );
        }
        const { id } = c.get('account');
        const plan = planImport(service, id, filed);
        keep(service, keyOf(id, plan.etag), filed);
        return c.json(wirePlan(plan));
      });
    },
    channels: answerChannels(
      { 'memory:applyImport': transferRoutes['memory:applyImport'] },
      {
        'memory:applyImport': endpoint({
          body: v.object({ etag: v.string(), keys: v.array(v.string()) }),
          handle({ service, account, body: { etag, keys } }) {
            const file = kept.get(keyOf(account.id, etag));
            if (!file || service.clock.now() - file.at > KEPT_FOR) {
              const reason = 'memory-import-gone';
              return refuse(404, 'The file is no longer kept: send it again.', { reason });
            }
            const done = changeMemories(service, account.id, () => {
              const plan = planImport(service, account.id, file.filed);
              if (plan.etag !== etag) {
                return refuse(412, 'Memories were changed since.', { reason: 'etag_mismatch' });
              }
              return applyPlan(service, account.id, plan, keys);
            });
            return 'ok' in done ? done : reply(done);
          },
        }),
      },
    ),
  };
}

const wirePlan = ({ etag, planned }: Plan): ImportPlan => ({
  etag,
  entries: planned.map(({ entry }) => entry),
});

/** What an archive or a single text holds; undefined for anything else. */
function readImport(bytes: Uint8Array): FiledMemory[] | undefined {
  const isZip = bytes[0] === 0x50 && bytes[1] === 0x4b;
  try {
    return (isZip ? textsIn(bytes) : [textOf(bytes)]).flatMap(readMemoryFile);
  } catch (error) {
    if (error instanceof UnreadableFile || error instanceof TypeError) return undefined;
    throw error;
  }
}

function textsIn(bytes: Uint8Array): string[] {
  const entries = openZip(bytes).filter(
    ({ name }) => name.endsWith('.md') && !name.startsWith('__MACOSX/'),
  );
  const size = entries.reduce((sum, entry) => sum + sizeOfEntry(entry), 0);
  if (size > LARGEST_UNPACKED) throw new UnreadableFile('damaged', 'it unpacks to too much');
  return entries.map((entry) => textOf(readEntry(entry)));
}

/** Throws a `TypeError` for what is no text. */
const textOf = (bytes: Uint8Array): string =>
  new TextDecoder('utf-8', { fatal: true }).decode(bytes);
