import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { mailFileRoutes } from '#lib/mail/channels.ts';
import {
  MAIL_ATTACH_MAX_BYTES,
  type AttachRefusal,
  type MailAttachment,
} from '#lib/mail/records.ts';
import { filesOfArtifact, type Artifact } from '../artifacts/artifacts.ts';
import { reachable } from '../artifacts/assets.ts';
import { fileNameOf, nameOfFile } from '../artifacts/fileNames.ts';
import { withoutRecords } from '../artifacts/kinds.ts';
import { mainFileOf } from '../artifacts/mainFile.ts';
import { writeExport } from '../artifacts/sendExport.ts';
import type { Account } from '../common/accounts.ts';
import { hasContent, keepContent, receiveContent } from '../common/contents.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { zipFile } from '../common/zipFile.ts';
import { threads } from '../threads/threads.ts';
import { addUnsentFile } from '../threads/unsentFiles.ts';
import { grantFiles } from './drafts/attachments.ts';

const MOST_AT_ONCE = 200;

/** Makes attachments of what lies in somebody's library. */
export const attachmentChannels = answerChannels(mailFileRoutes, {
  'mail:makeAttachments': endpoint({
    body: v.object({
      artifactIds: v.pipe(v.array(uuidSchema), v.minLength(1), v.maxLength(MOST_AT_ONCE)),
      heldBytes: v.optional(v.pipe(v.number(), v.minValue(0)), 0),
      threadId: v.optional(v.string()),
    }),
    async handle({ service, account, body: { artifactIds, heldBytes, threadId } }) {
      if (threadId && !threads.find(service, account.id, threadId)) return notFound('thread');
      let room = MAIL_ATTACH_MAX_BYTES - heldBytes;
      const attachments: { attachment?: MailAttachment; reason?: AttachRefusal }[] = [];
      for (const id of artifactIds) {
        const made = await attach(service, account, id, room);
        if (typeof made === 'string') {
          attachments.push({ reason: made });
          continue;
        }
        const { sha256, size, name } = made;
        room -= size;
        // From now on it is the person's own, as if they had handed it over.
        grantFiles(service, account.id, [made]);
        if (threadId) {
          const path = uploadPlace(sha256, name);
          addUnsentFile(service, { accountId: account.id, threadId }, { path, sha256, size });
        }
        attachments.push({ attachment: made });
      }
      return reply({ attachments });
    },
  }),
});

async function attach(
  service: Service,
  account: Account,
  id: string,
  room: number,
): Promise<MailAttachment | AttachRefusal> {
  const found = reachable(service, account.id, id);
  if (!found) return 'artifact_not_found';
  const { artifact } = found;
  // The last words may stand in its room alone.
  for (const { storeWriting } of service.handedIn) storeWriting?.(service, artifact.id);
  const made = await fileFrom(service, account, artifact);
  if (typeof made === 'string') return made;
  const { name, mimeType, size, store } = made;
  if (size > MAIL_ATTACH_MAX_BYTES) return 'artifact_too_large';
  if (size > room) return 'mail_attachments_over_cap';
  const sha256 = await store();
  return sha256 === undefined ? 'artifact_content_unreadable' : { sha256, name, mimeType, size };
}

interface MadeFile extends Omit<MailAttachment, 'sha256'> {
  /** Answers its digest, where it could be read. */
  store(): Promise<string | undefined>;
}

/** These travel as they are; others as what their area makes of them. */
const AS_THEY_ARE = new Set(['document', 'image', 'video', 'audio', 'html']);

async function fileFrom(
  service: Service,
  account: Account,
  artifact: Artifact,
): Promise<MadeFile | AttachRefusal> {
  const { kind, title, updatedAt } = artifact;
  const packed = (name: string, files: Parameters<typeof zipFile>[1]): MadeFile => {
    const { size, open } = zipFile(service, files, updatedAt);
    const store = () => receiveContent(service, open(), { size });
    return { name, mimeType: 'application/zip', size, store };
  };
  if (!AS_THEY_ARE.has(kind)) {
    const mailed = service.handedIn
      .flatMap(({ exports = [] }) => exports)
      .find((one) => one.kind === kind && one.isMailed);
    if (!mailed) return 'artifact_kind_not_exportable';
    const asked = { format: mailed.format, version: undefined };
    const written = await writeExport(service, artifact, asked, resolveLocale(account.locale));
    if ('ok' in written) return 'artifact_content_unreadable';
    const { name, type, content } = written;
    if (!(content instanceof Uint8Array)) return packed(name, content);
    const [mimeType = type] = type.split(';');
    const store = async () => keepContent(service, content);
    return { name, mimeType, size: content.length, store };
  }
  const files = withoutRecords(service, artifact, filesOfArtifact(service, artifact.id));
  const main = mainFileOf(artifact, files);
  if (main) {
    const { path, size, sha256 } = main;
    const store = async () => (hasContent(service, sha256) ? sha256 : undefined);
    return { name: nameOfFile(artifact, main), mimeType: sentTypeOf(path), size, store };
  }
  if (files.length === 0) return 'artifact_content_unreadable';
  return packed(
    `${fileNameOf(title)}.zip`,
    files.map(({ path: name, ...file }) => ({ ...file, name })),
  );
}
