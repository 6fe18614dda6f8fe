import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { uploadAttachment, type UploadedAttachment } from '#lib/bridge/files/uploadAttachment.ts';

type Refused = { ok: false; error: string };

interface DocumentImport {
  /** The buffer itself, no view of one. */
  bytes: ArrayBuffer;
  name: string;
  mimeType?: string | undefined;
  /** The document that gets a new version; without it a new one is made. */
  artifactId?: string | undefined;
  folderId?: string | undefined;
  projectId?: string | undefined;
}

type ImportAnswer = { ok: true; id: string; version: number } | Refused;
type AttachAnswer = { ok: true; attachment: UploadedAttachment & { artifactId: string } } | Refused;

/** The channels of the library that the page answers itself. */
export const libraryHandlers = {
  'document:import': pageChannel(importDocument),
  'attachment:fromDrive': pageChannel(attachFromDrive),
};

/** Stores a file and makes a document of it, or the next version of one. */
async function importDocument(
  { bytes, name, mimeType, artifactId, folderId, projectId }: Partial<DocumentImport>,
  tools: PageTools,
): Promise<ImportAnswer> {
  if (!(bytes instanceof ArrayBuffer) || !name) {
    return { ok: false, error: 'document:import requires a name and bytes' };
  }
  const stored = await uploadAttachment({ bytes, name, ...(mimeType && { mimeType }) }, tools);
  if (!stored.ok) return stored;
  const file = { sha256: stored.attachment.sha256, fileName: name };
  try {
    if (artifactId) {
      const added = await tools.invoke('document:addVersion', { artifactId, ...file });
      return added ? { ok: true, id: artifactId, version: added.version } : refused('no version');
    }
    const place = { ...(folderId && { folderId }), ...(projectId && { projectId }) };
    const made = await tools.invoke('document:add', { ...file, ...place });
    return made ? { ok: true, id: made.id, version: made.version } : refused('no id');
  } catch (failure) {
    return refused(failureText(failure));
  }
}

/** Copies a document of the library into the files of a conversation. */
async function attachFromDrive(
  { threadId, artifactId }: Partial<{ threadId: string; artifactId: string }>,
  { invoke }: PageTools,
): Promise<AttachAnswer> {
  if (typeof threadId !== 'string' || typeof artifactId !== 'string') {
    return refused('attachment:fromDrive requires threadId and artifactId');
  }
  try {
    const { attachment } = await invoke('thread:attachDocument', { threadId, artifactId });
    return { ok: true, attachment: { ...UNNAMED, ...attachment, artifactId } };
  } catch (failure) {
    return refused(failureMessage(failure));
  }
}

const UNNAMED = {
  name: 'document',
  mimeType: 'application/octet-stream',
  size: 0,
  sha256: '',
  relPath: '',
};

const refused = (error: string): Refused => ({ ok: false, error });
