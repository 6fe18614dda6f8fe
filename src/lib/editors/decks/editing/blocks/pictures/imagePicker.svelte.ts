import { decodeMediaImages } from '@dovrane/engines/deck/draw/pictures/decodeMediaImages.ts';
import { pickPictures } from '#lib/core/pickFiles.ts';
import { MOST_OF_PICTURE } from '../../acts/addFiles.ts';
import type { ImageHit } from '../../pictures/imageHit.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';
import type { PlainEditorText, EditorTranslator } from '../../texts/editorTexts.ts';
import { asDataUrl, fetchAsDataUrl, pictureAddress } from './pictureAddress.ts';

type SetPicture = (picture: string) => void;

/** How pictures come onto a card. Until it is saved they stand in its fields themselves, as data addresses. */
export interface ImagePicker {
  /** Why the last one did not come; empty for none. It goes away by itself. */
  readonly message: string;
  /** Who waits for a picture of the library; it is open that long. */
  readonly pendingSet: SetPicture | undefined;
  /** One of the device; empty when there is none. */
  pickFile: () => Promise<string>;
  /** One of the web, which the service fetches; empty when there is none. */
  fetchFrom: (address: string) => Promise<string>;
  openLibrary: (set: SetPicture) => void;
  closeLibrary: () => void;
  /** Whoever made a picture is named once it is saved. */
  recordCredit: (hit: ImageHit, picture: string) => void;
  creditOf: (picture: string) => ImageHit | undefined;
  /** Where the page finds a picture that a field names. */
  addressOf: (source: string) => Promise<string | undefined>;
  say: (message: PlainEditorText) => void;
}

const MESSAGE_MS = 8000;

/** Cards are left, and opened again with what was chosen there. */
const credits = new WeakMap<PresentationEditor['core'], Map<string, ImageHit>>();

export function createImagePicker(
  t: () => EditorTranslator,
  editor: () => PresentationEditor,
): ImagePicker {
  let message = $state('');
  let pendingSet = $state.raw<SetPicture>();
  let ending: ReturnType<typeof setTimeout> | undefined;

  function say(text: PlainEditorText): void {
    message = t()(text);
    clearTimeout(ending);
    ending = setTimeout(() => (message = ''), MESSAGE_MS);
  }

  function refuse(why: PlainEditorText): string {
    say(why);
    return '';
  }

  return {
    get message() {
      return message;
    },
    get pendingSet() {
      return pendingSet;
    },
    say,
    async pickFile() {
      message = '';
      const [file] = await pickPictures({ multiple: false });
      if (!file) return '';
      if (!file.type.startsWith('image/')) return refuse('imgNotAnImage');
      if (file.size > MOST_OF_PICTURE) return refuse('imgTooLarge');
      try {
        // Some pictures can be drawn by no browser.
        const bytes = new Uint8Array(await file.arrayBuffer());
        const [image] = (await decodeMediaImages(new Map([['', bytes]]))).values();
        image?.close();
        return image ? await asDataUrl(file) : refuse('imgReadFailed');
      } catch {
        return refuse('imgReadFailed');
      }
    },
    async fetchFrom(address) {
      message = '';
      return (await fetchAsDataUrl(address)) ?? refuse('imgFetchFailed');
    },
    openLibrary(set) {
      message = '';
      pendingSet = set;
    },
    closeLibrary: () => (pendingSet = undefined),
    recordCredit(hit, picture) {
      const { core } = editor();
      const known = credits.get(core) ?? new Map<string, ImageHit>();
      credits.set(core, known.set(picture, hit));
    },
    creditOf: (picture) => credits.get(editor().core)?.get(picture),
    addressOf: (source) => pictureAddress(editor(), source),
  };
}
