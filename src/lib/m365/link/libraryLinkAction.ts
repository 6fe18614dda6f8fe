import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { artifactHref, myArtifactsHref } from '#lib/core/routes/library.ts';
import type { ActionOutcome, BridgedAction } from '#lib/loading/formAction.ts';
import { invokeSafely } from '#lib/loading/invokeSafely.ts';
import type { LibraryLinkRefusal } from '../records.ts';
import { linkRefusalOf, type LinkOrCopy } from './resolveM365Link.ts';

/** What came of the form when the file is not in the library. */
export type M365Add = { how: LinkOrCopy } & (
  | { refusal: LibraryLinkRefusal; pending?: undefined }
  /** The copy is under way, and may be asked for again after so many seconds. */
  | { refusal?: undefined; pending: { retryAfter: number } }
);

const ID = /^[^\s\p{C}]{1,512}$/u;

/** Puts a file of OneDrive or SharePoint into the library, as a link or as a copy. */
export const libraryLinkAction: BridgedAction = {
  async submit(form, bridge) {
    const how = form.get('how') === 'copy' ? 'copy' : 'link';
    const [driveId, itemId] = [textIn(form, 'driveId'), textIn(form, 'itemId')];
    const refuse = (status: number, reason: string | null) =>
      failed(status, { how, refusal: linkRefusalOf(reason) });
    if (!ID.test(driveId) || !ID.test(itemId)) return refuse(400, 'not_found');
    const channel = how === 'copy' ? 'library:copy' : 'library:link';
    const answer = await invokeSafely(bridge, channel, { driveId, itemId });
    if (!answer.ok) {
      const { status, reason, retryAfter } = answer;
      return status === 503 && retryAfter !== null
        ? failed(status, { how, pending: { retryAfter } })
        : refuse(status ?? 502, reason);
    }
    const { id } = answer.body;
    return id ? { ok: true, location: artifactHref(id) } : refuse(502, null);
  },
  success: myArtifactsHref,
  invalidates: DEP_LIBRARY,
};

const textIn = (form: FormData, name: string) => {
  const value = form.get(name);
  return typeof value === 'string' ? value : '';
};

const failed = (status: number, m365Add: M365Add): ActionOutcome => ({
  ok: false,
  status,
  data: { m365Add },
});
