import type { Hono } from 'hono';
import * as v from 'valibot';
import {
  BLOB_DIGEST_MISMATCH,
  blobRoutes,
  LARGEST_FILE,
  type UploadAddress,
  type UploadStatus,
} from '#lib/bridge/files/blobRoutes.ts';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import type { Area } from '../area/area.ts';
import { receiveContent } from '../common/contents.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import {
  announcedBy,
  lateUploads,
  markReceived,
  ticketFor,
  uploadedSize,
  uploadMigrations,
} from './uploads.ts';

const channels = answerChannels(blobRoutes, {
  check: endpoint({
    body: v.object({ shas: v.pipe(v.array(sha256Schema), v.maxLength(1000)) }),
    handle({ service, account, body: { shas } }) {
      const missing = shas.filter((sha256) => {
        if (uploadedSize(service, account.id, sha256) === undefined) return true;
        // Whoever hears that it is there relies on it from now on.
        markReceived(service, account.id, sha256);
        return false;
      });
      return reply({ missing });
    },
  }),
  uploadUrl: endpoint({
    body: v.object({
      sha256: sha256Schema,
      sizeBytes: v.pipe(v.number(), v.integer(), v.minValue(0)),
      mimeType: v.pipe(v.string(), v.maxLength(255)),
    }),
    handle({ service, account, origin, body: { sha256, sizeBytes: size } }) {
      if (size > LARGEST_FILE) {
        return refuse(413, 'The file is too large.', { reason: 'file_too_large' });
      }
      if (uploadedSize(service, account.id, sha256) !== undefined) {
        return reply<UploadAddress>({ alreadyThere: true });
      }
      const ticket = ticketFor(service, account.id, { sha256, size });
      return reply<UploadAddress>({ uploadUrl: `${origin}${TICKETS}${ticket}`, uploadHeaders: {} });
    },
  }),
  confirm: endpoint({
    handle({ service, account, params: { sha256 } }) {
      const status = statusOf(service, account.id, sha256);
      if (status) return reply(status);
      const reason = BLOB_DIGEST_MISMATCH;
      return refuse(422, 'What came in does not have this digest.', { reason });
    },
  }),
  status: endpoint({
    handle({ service, account, params: { sha256 } }) {
      const status = statusOf(service, account.id, sha256);
      return status ? reply(status) : notFound('upload');
    },
  }),
});

/** The digest was checked while the bytes came in, so there is never anything to wait for. */
function statusOf(service: Service, accountId: string, sha256: string): UploadStatus | undefined {
  const size = uploadedSize(service, accountId, sha256);
  if (size === undefined) return undefined;
  return { state: 'stored', sha256, sizeBytes: size, verifiedBytes: size, queued: false };
}

const TICKETS = '/v1/sync/blobs/content/';

/** The address to which the bytes themselves go. */
function serveUploads(app: Hono<Env>, service: Service): void {
  app.put(`${TICKETS}:ticket`, async (c) => {
    const accountId = c.get('account').id;
    const announced = announcedBy(service, accountId, c.req.param('ticket'));
    if (!announced) return problem(c, refuse(403, 'Nobody gave out this address.'));
    if (Number(c.req.header('Content-Length')) !== announced.size) {
      return problem(c, refuse(400, 'Another size was announced.'));
    }
    const { incoming } = c.env;
    try {
      // A storage takes what it gets: the confirmation says whether it was the right thing.
      if (await receiveContent(service, incoming, announced)) {
        markReceived(service, accountId, announced.sha256);
      }
    } catch (error) {
      if (!incoming.destroyed) throw error;
      // The line broke, so nobody hears this. The sender begins again.
      return problem(c, refuse(400, 'The upload broke off.'));
    }
    return c.body(null, 204);
  });
}

/** How the bytes of people's files come in, whatever area they are for. */
export const uploadsArea: Area = {
  migrations: [uploadMigrations],
  channels,
  routes: serveUploads,
  keeps: lateUploads,
};
