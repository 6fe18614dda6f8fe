import * as v from 'valibot';
import { route } from '../channels/route.ts';

/** The most bytes that one file may have. */
export const LARGEST_FILE = 500_000_000;

/** Why the service gives out no address, or does not take over what came in there. */
export const BLOB_VERIFYING = 'blob_verifying';
export const BLOB_HELD = 'blob_held';
export const BLOB_DIGEST_MISMATCH = 'blob_digest_mismatch';

export const missingSchema = v.object({ missing: v.array(v.string()) });

export const uploadAddressSchema = v.union([
  v.object({ alreadyThere: v.literal(true) }),
  v.object({ uploadUrl: v.string(), uploadHeaders: v.record(v.string(), v.string()) }),
]);
export type UploadAddress = v.InferOutput<typeof uploadAddressSchema>;

export const uploadStatusSchema = v.object({
  /** "verifying" while the service looks at the content; any other word ends the wait. */
  state: v.string(),
  sha256: v.string(),
  sizeBytes: v.number(),
  verifiedBytes: v.number(),
  queued: v.boolean(),
});
export type UploadStatus = v.InferOutput<typeof uploadStatusSchema>;

export interface AnnouncedBlob {
  sha256: string;
  sizeBytes: number;
  mimeType: string;
}

/** The requests by which the bytes of a file reach the service, in their order; no page calls them. */
export const blobRoutes = {
  check: route<{ shas: string[] }, v.InferOutput<typeof missingSchema>>()({
    method: 'POST',
    address: '/v1/sync/blobs/check',
  }),
  uploadUrl: route<AnnouncedBlob, UploadAddress>()({
    method: 'POST',
    address: '/v1/sync/blobs/upload-url',
  }),
  confirm: route<{ sha256: string }, UploadStatus>()({
    method: 'POST',
    address: '/v1/sync/blobs/confirm/:sha256',
  }),
  status: route<{ sha256: string }, UploadStatus>()({
    method: 'GET',
    address: '/v1/sync/blobs/:sha256',
  }),
};
