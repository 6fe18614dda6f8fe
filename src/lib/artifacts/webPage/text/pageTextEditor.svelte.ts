import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import type {
  FrameElement,
  FrameMessage,
  TextCommand,
  TextSelection,
} from '#lib/bridge/wire/pageFrame.ts';
import { pagePathOf } from '../comments/anchorPlaces.ts';
import { hearFrames, tellFrame } from '../frame/frameMessages.ts';
import type { TextRefusal, TextTarget } from './textTarget.ts';

/** A place in the code of a page. */
export interface CodePlace {
  file: string;
  from: number;
  to: number;
}

type Programs = typeof import('./textTarget.ts');

/** Lets people type in a web page where they see it, and writes that into its source. */
export class PageTextEditor {
  /** The document that is written in; null for who may not, and while it is not there. */
  page = $state.raw<PageDoc | null>(null);
  on = $state(false);
  typing = $state(false);
  typingFile = $state<string | null>(null);
  selection = $state.raw<TextSelection | null>(null);
  /** The address of a link is being typed. */
  linking = $state(false);
  refused = $state.raw<{ why: TextRefusal; place: CodePlace | null }>();
  #frame: HTMLIFrameElement | undefined;
  #programs: Programs | undefined;
  #followed: PageDoc | null = null;
  /** What is being typed in. */
  #target: (Pick<FrameElement, 'locator' | 'tag'> & { text: TextTarget }) | undefined;

  set(on: boolean): void {
    this.on = on && this.page !== null;
    this.refused = undefined;
    if (!this.on) this.#leave();
    this.#tellFrame();
  }

  toggle(): void {
    this.set(!this.on);
  }

  listen(): () => void {
    return hearFrames(
      () => (this.#frame ? [this.#frame] : []),
      (message) => this.on && this.#hear(message),
    );
  }

  /** A page that was loaded anew knows of nothing. */
  shown(frame: HTMLIFrameElement): void {
    this.#frame = frame;
    this.#leave();
    if (this.on) this.#tellFrame();
  }

  follow(page: PageDoc | null, canWrite: boolean): void {
    this.page = null;
    this.#followed = page;
    if (!page || !canWrite) return this.set(false);
    const take = (programs: Programs) => {
      this.#programs = programs;
      // Another one may have come while they were fetched.
      if (this.#followed !== page) return;
      this.page = page;
      this.#takeAlong(page, programs);
    };
    if (this.#programs) return take(this.#programs);
    import('./textTarget.ts')
      .then(take)
      .catch((error: unknown) => console.warn('[page] nothing can be typed in it:', error));
    return undefined;
  }

  format(command: TextCommand, address?: string): void {
    this.linking = command === 'hold';
    tellFrame(this.#frame, {
      kind: 'dovrane-text-format',
      command,
      ...(address !== undefined && { address }),
    });
  }

  /** The person does something else now: what waits for the caret to leave is shown. */
  rest(): void {
    if (this.typing && !this.linking) this.#tellFrame();
  }

  dismiss(): void {
    this.refused = undefined;
  }

  #tellFrame(): void {
    tellFrame(this.#frame, { kind: 'dovrane-text-edit', on: this.on });
  }

  #hear(message: FrameMessage): void {
    switch (message.kind) {
      case 'dovrane-text-began':
        this.#begin(message.path, message.element);
        break;
      case 'dovrane-text-typed':
        this.#write(message.path, message.element);
        break;
      case 'dovrane-text-selected':
        this.selection = message.selection;
        break;
      case 'dovrane-text-left':
        this.#leave();
        break;
      default:
    }
  }

  #begin(path: string, element: FrameElement): void {
    this.#leave();
    const located = this.#locate(path, element);
    if (!located) return;
    const { file, found } = located;
    if ('refused' in found) {
      const { refused: why, at } = found;
      this.refused = { why, place: at && { file, ...at } };
      tellFrame(this.#frame, { kind: 'dovrane-text-refuse', locator: element.locator });
      return;
    }
    this.refused = undefined;
    const { locator, tag } = element;
    this.#target = { locator, tag, text: found.target };
    this.typing = true;
    this.typingFile = file;
  }

  #locate(path: string, element: FrameElement) {
    const { page } = this;
    const file = page && pagePathOf(path, { kind: 'artifact', entry: page.meta.entry });
    if (!file || !this.#programs) return undefined;
    return { file, found: this.#programs.locateTextTarget(page, file, element) };
  }

  #write(path: string, { locator, inner }: FrameElement): void {
    if (!this.page || !this.#programs || inner === undefined) return;
    if (this.#target?.locator !== locator) return;
    this.#programs.applyTextEdit(this.page, this.#target.text, inner);
  }

  /** Another document took the place of the one in which somebody is typing. */
  #takeAlong(page: PageDoc, { locateTextTarget }: Programs): void {
    if (!this.#target) return;
    const { locator, tag, text } = this.#target;
    const found = locateTextTarget(page, text.file, { locator, tag, inner: text.seen.mine });
    this.#target = 'target' in found ? { locator, tag, text: found.target } : undefined;
  }

  #leave(): void {
    this.#target = undefined;
    this.typing = false;
    this.typingFile = null;
    this.selection = null;
    this.linking = false;
  }
}
