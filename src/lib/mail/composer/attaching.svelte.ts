import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';
import type { AttachLine } from '../handlers.ts';
import { MAIL_ATTACH_MAX_BYTES, type AttachRefusal, type MailAttachment } from '../records.ts';
import type { Attachable } from './attachPickerGroups.ts';

/** The mail that gets them. */
interface Carrier {
  attachments: MailAttachment[];
  readonly threadId: string | null;
}

/** Attaches files of the device and things of the library to a mail. */
export class Attaching {
  /** Files that are on their way. */
  inFlight = $state(0);
  error = $state('');
  /** What the person chooses from: null while the library is being read, undefined while nobody asks. */
  library = $state.raw<readonly Attachable[] | null>();
  readonly #mail: Carrier;
  #last = Promise.resolve();
  #waitingBytes = 0;

  constructor(mail: Carrier) {
    this.#mail = mail;
  }

  /** One file after the other; what was refused keeps nothing else from coming. */
  async fromDevice(files: readonly File[]): Promise<void> {
    if (!hasBridge() || files.length === 0) return;
    this.error = '';
    const size = files.reduce((sum, file) => sum + file.size, 0);
    if (this.#heldBytes + this.#waitingBytes + size > MAIL_ATTACH_MAX_BYTES) {
      this.error = translate('compose.attachTooLarge', { max: most() });
      return;
    }
    this.#waitingBytes += size;
    this.inFlight += files.length;
    for (const file of files) this.#last = this.#last.then(() => this.#upload(file));
    await this.#last;
  }

  async openLibrary(): Promise<void> {
    this.error = '';
    this.library = null;
    try {
      const { rows } = await getBridge().invoke('artifact:list', { limit: MOST_OFFERED });
      // Closed meanwhile, it stays so.
      if (this.library === null) this.library = rows;
    } catch (failure) {
      this.closeLibrary();
      this.error = failed(failureText(failure));
    }
  }

  readonly closeLibrary = (): void => {
    this.library = undefined;
  };

  readonly fromLibrary = async (artifactIds: readonly string[]): Promise<void> => {
    this.error = '';
    const { threadId } = this.#mail;
    const answer = await getBridge()
      .invoke('attachment:fromDovrane', {
        artifactIds,
        heldBytes: this.#heldBytes + this.#waitingBytes,
        ...(threadId && { threadId }),
      })
      .catch((failure: unknown) => ({ ok: false as const, error: failureText(failure) }));
    if (!answer.ok) {
      this.error = failed(answer.error);
      return;
    }
    for (const { attachment } of answer.lines) if (attachment) this.#add(attachment);
    this.error = answer.lines
      .filter(({ attachment }) => !attachment)
      .map((line) => this.#refusalOf(line))
      .join(' ');
    this.closeLibrary();
  };

  get #heldBytes(): number {
    return this.#mail.attachments.reduce((sum, { size }) => sum + size, 0);
  }

  async #upload(file: File): Promise<void> {
    const { threadId } = this.#mail;
    try {
      const answer = await getBridge().invoke('attachment:upload', {
        ...(threadId && { threadId }),
        name: file.name,
        mimeType: file.type || 'application/octet-stream',
        bytes: await file.arrayBuffer(),
      });
      if (answer.ok) this.#add(answer.attachment);
      else this.error = failed(answer.error);
    } catch {
      // A folder, or a file that is gone by now: its name says more than the failure.
      this.error = failed(file.name);
    }
    this.#waitingBytes -= file.size;
    this.inFlight -= 1;
  }

  #add({ sha256, name, mimeType, size }: MailAttachment): void {
    const held = this.#mail.attachments;
    if (held.some((one) => one.sha256 === sha256)) return;
    this.#mail.attachments = [...held, { sha256, name, mimeType, size }];
  }

  #refusalOf({ artifactId, reason = '' }: AttachLine): string {
    const name = this.library?.find((one) => one.artifactId === artifactId)?.title || artifactId;
    const why = translate(refusalKeys.get(reason) ?? 'compose.dovrane.whyRetry', { max: most() });
    return translate('compose.dovrane.refused', { name, why });
  }
}

const MOST_OFFERED = 200;

const FROM_LIBRARY_REFUSAL_KEYS = {
  artifact_kind_not_exportable: 'compose.dovrane.whyNotYet',
  artifact_not_found: 'compose.dovrane.whyGone',
  artifact_content_unreadable: 'compose.dovrane.whyUnreadable',
  artifact_too_large: 'compose.dovrane.whyTooLarge',
  mail_attachments_over_cap: 'compose.dovrane.whyOverCap',
  storage_full: 'compose.dovrane.whyStorageFull',
} as const satisfies Record<AttachRefusal, string>;
const refusalKeys = new Map<string, (typeof FROM_LIBRARY_REFUSAL_KEYS)[AttachRefusal]>(
  Object.entries(FROM_LIBRARY_REFUSAL_KEYS),
);

const most = () => formatBytes(MAIL_ATTACH_MAX_BYTES, currentLocale());
const failed = (error: string) => translate('compose.attachFailed', { error });
