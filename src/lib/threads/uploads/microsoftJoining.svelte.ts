import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';
import { parseM365ItemKey, type DriveItemRef } from '#lib/bridge/wire/m365ItemKey.ts';

/** A file of OneDrive or SharePoint on its way into a message. */
export class MicrosoftJoining {
  /** As the address names it. */
  readonly key: string;
  readonly #item: DriveItemRef;
  file = $state.raw<MessageAttachment | null>(null);
  error = $state.raw<string | null>(null);
  /** The person no longer wants it. */
  dropped = $state(false);
  readonly #stop = new AbortController();
  #read: Promise<void>;

  constructor(key: string, item: DriveItemRef) {
    this.key = key;
    this.#item = item;
    this.#read = this.#fetch();
  }

  get reading(): boolean {
    return !this.dropped && this.file === null && this.error === null;
  }

  again(): void {
    this.error = null;
    this.#read = this.#fetch();
  }

  drop(): void {
    this.dropped = true;
    this.#stop.abort();
  }

  /** The file; null when it was dropped or did not come. */
  async settled(): Promise<MessageAttachment | null> {
    await this.#read;
    return this.dropped ? null : this.file;
  }

  async #fetch(): Promise<void> {
    if (!hasBridge()) return;
    const { signal } = this.#stop;
    try {
      const answer = await getBridge().invoke('attachment:fromMicrosoft', this.#item, { signal });
      if (answer.ok) this.file = answer.attachment;
      else this.error = answer.error;
    } catch (failure) {
      this.error = failureText(failure);
    }
  }
}

/** By the drafts that they are for. A file that has arrived is one of its draft's from then on. */
let joinings = $state.raw<readonly { draftKey: string; joining: MicrosoftJoining }[]>([]);

export const joiningsOf = (draftKey: string): readonly MicrosoftJoining[] =>
  joinings.filter((one) => one.draftKey === draftKey).map(({ joining }) => joining);

/** Fetches files for a draft; `attach` gets each when it is there. What names no file is left out. */
export function joinMicrosoftFiles(
  draftKey: string,
  keys: readonly string[],
  attach: (file: MessageAttachment) => void,
): void {
  const known = new Set(joiningsOf(draftKey).map(({ key }) => key));
  for (const key of new Set(keys).difference(known)) {
    const item = parseM365ItemKey(key);
    if (item) void join(draftKey, new MicrosoftJoining(key, item), attach);
  }
}

async function join(
  draftKey: string,
  joining: MicrosoftJoining,
  attach: (file: MessageAttachment) => void,
): Promise<void> {
  joinings = [...joinings, { draftKey, joining }];
  const file = await joining.settled();
  if (file) attach(file);
  if (file || joining.dropped) letGo(joining);
}

/** One that failed stands there until the person takes it out or tries again. */
export async function joinAgain(
  joining: MicrosoftJoining,
  attach: (file: MessageAttachment) => void,
): Promise<void> {
  joining.again();
  const file = await joining.settled();
  if (!file) return;
  attach(file);
  letGo(joining);
}

export function dropJoining(joining: MicrosoftJoining): void {
  joining.drop();
  letGo(joining);
}

function letGo(joining: MicrosoftJoining): void {
  joinings = joinings.filter((one) => one.joining !== joining);
}

// Nothing of one person may go along with the words of another.
whenPersonGone(() => {
  for (const { joining } of joinings) dropJoining(joining);
});
