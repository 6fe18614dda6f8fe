import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { t } from '#lib/core/translate.svelte.ts';
import {
  IMAGE_MISSING_CLASS,
  imageAttributes,
  resolveImageSource,
  type ImageBase,
} from '../imageSource.ts';
import type { WrittenPicture } from './nodes.ts';

/** A picture in a file of a conversation, which an agent may write later than the text, or anew. */
interface DrawnFile {
  address: string;
  frame: Element;
  show(address: string): void;
}

/**
 * Draws the pictures of a text. Those of the web stay words until the person asks for them: an address can tell its host
 * what somebody made an agent write into it.
 */
export class TextPictures {
  readonly base: () => ImageBase;
  /** Pictures of the web are still words. */
  waits = $state(false);
  /** Each answers whether the picture could be had. */
  readonly #waiting: (() => Promise<boolean>)[] = [];
  readonly #fetched = new Map<string, Promise<string>>();
  readonly #files = new Set<DrawnFile>();
  readonly #unfollow: () => void;

  constructor(base: () => ImageBase) {
    this.base = base;
    this.#unfollow = onLive('thread.file', ({ threadId, path, digest }) => {
      if (digest === null) return;
      const address = threadFileAssetPath(threadId, path);
      for (const file of this.#files) {
        if (!file.frame.isConnected) this.#files.delete(file);
        else if (file.address === address) file.show(`${address}?${digest}`);
      }
    });
  }

  readonly draw = (picture: WrittenPicture): HTMLElement => {
    const frame = document.createElement('span');
    frame.className = 'md-image';
    const source = resolveImageSource(picture.src, this.base());
    const words = span(IMAGE_MISSING_CLASS, picture.alt);
    frame.append(words);
    if (source.kind === 'none') return frame;
    if (source.kind !== 'remote') {
      const show = (src: string) => {
        const image = imageOf(picture, { ...imageAttributes(source), src });
        image.addEventListener('error', () => image.replaceWith(words));
        frame.replaceChildren(image);
      };
      show(source.src);
      this.#files.add({ address: source.src, frame, show });
      return frame;
    }

    frame.append(' ', span('md-image-host', URL.parse(source.src)?.host ?? ''));
    const show = async () => {
      try {
        frame.replaceChildren(imageOf(picture, { src: await this.#fetch(source.src) }));
        return true;
      } catch {
        // Whatever cannot be had stays words.
        return false;
      }
    };
    // Who asked for some did not ask for those that are written afterwards.
    if (this.#fetched.has(source.src)) {
      void show();
    } else {
      this.#waiting.push(show);
      this.waits = true;
    }
    return frame;
  };

  /** Markup to be read, in which pictures of the web wait as they do in the text. */
  fragmentOf(markup: string): DocumentFragment {
    // Nothing in such a document is fetched.
    const { body } = new DOMParser().parseFromString(markup, 'text/html');
    for (const image of body.querySelectorAll('img')) {
      const written = { src: image.getAttribute('src') ?? '', alt: image.alt, title: image.title };
      if (/^https?:/i.test(written.src)) image.replaceWith(this.draw(written));
    }
    const fragment = document.createDocumentFragment();
    fragment.append(...body.childNodes);
    return fragment;
  }

  /** Has the service fetch the pictures of the web that the text names. */
  async show(): Promise<void> {
    this.waits = false;
    const asked = this.#waiting.splice(0);
    const shown = await Promise.all(asked.map((show) => show()));
    const failed = asked.filter((_, index) => !shown[index]);
    if (failed.length === 0) return;
    this.#waiting.push(...failed);
    this.waits = true;
    toast(t('common.loadFailed'), 'bad');
  }

  /** Nobody looks any more. */
  close(): void {
    this.#unfollow();
    for (const address of this.#fetched.values()) void address.then(URL.revokeObjectURL, () => {});
  }

  #fetch(address: string): Promise<string> {
    const fetched =
      this.#fetched.get(address) ??
      getBridge().invoke('picture:fetch', { address }).then(URL.createObjectURL);
    this.#fetched.set(address, fetched);
    fetched.catch(() => this.#fetched.delete(address));
    return fetched;
  }
}

function imageOf({ alt, title }: WrittenPicture, { src = '', ...how }: Record<string, string>) {
  const image = Object.assign(new Image(), { alt, title });
  for (const [name, value] of Object.entries(how)) image.setAttribute(name, value);
  // The last, as it begins to load by that.
  image.src = src;
  return image;
}

function span(name: string, words: string): HTMLElement {
  const element = document.createElement('span');
  element.className = name;
  element.textContent = words;
  return element;
}
