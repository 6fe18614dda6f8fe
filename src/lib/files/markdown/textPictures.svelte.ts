import { getBridge } from '#lib/bridge/access/getBridge.ts';
import {
  IMAGE_MISSING_CLASS,
  imageAttributes,
  resolveImageSource,
  type ImageBase,
} from '../imageSource.ts';
import type { WrittenPicture } from './nodes.ts';

/**
 * Draws the pictures of a text. Those of the web stay words until the person asks for them: an address can tell its host
 * what somebody made an agent write into it.
 */
export class TextPictures {
  readonly base: () => ImageBase;
  readonly #waiting: (() => void)[] = [];
  readonly #fetched = new Map<string, Promise<string>>();
  /** Pictures of the web are still words. */
  waits = $state(false);
  #isAsked = false;

  constructor(base: () => ImageBase) {
    this.base = base;
  }

  readonly draw = ({ src, alt, title }: WrittenPicture): HTMLElement => {
    const frame = document.createElement('span');
    frame.className = 'md-image';
    const source = resolveImageSource(src, this.base());
    const put = (attributes: Record<string, string>) => {
      const image = new Image();
      for (const [name, value] of Object.entries({ ...attributes, alt, ...(title && { title }) })) {
        image.setAttribute(name, value);
      }
      frame.replaceChildren(image);
    };
    if (source.kind === 'remote') this.#awaitWeb(source.src, frame, alt, put);
    else {
      const attributes = imageAttributes(source);
      if (attributes) put(attributes);
      else frame.append(words(alt));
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
  show(): void {
    this.#isAsked = true;
    this.waits = false;
    for (const draw of this.#waiting.splice(0)) draw();
  }

  /** Nobody looks any more. */
  close(): void {
    for (const address of this.#fetched.values()) void address.then(URL.revokeObjectURL, () => {});
  }

  #awaitWeb(
    address: string,
    frame: HTMLElement,
    alt: string,
    put: (attributes: Record<string, string>) => void,
  ) {
    const host = document.createElement('span');
    host.className = 'md-image-host';
    host.textContent = URL.parse(address)?.host ?? '';
    frame.append(words(alt), ' ', host);
    const draw = () => {
      const fetched = this.#fetched.get(address) ?? fetchPicture(address);
      this.#fetched.set(address, fetched);
      // Whatever cannot be had stays words.
      fetched.then(
        (src) => put({ src }),
        () => frame.classList.add('md-image-failed'),
      );
    };
    if (this.#isAsked) return draw();
    this.#waiting.push(draw);
    this.waits = true;
  }
}

function words(alt: string): HTMLElement {
  const span = document.createElement('span');
  span.className = IMAGE_MISSING_CLASS;
  span.textContent = alt;
  return span;
}

async function fetchPicture(address: string): Promise<string> {
  return URL.createObjectURL(await getBridge().invoke('picture:fetch', { address }));
}
