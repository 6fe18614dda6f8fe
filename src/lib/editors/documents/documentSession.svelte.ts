import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { Ribbon } from './ribbon/index.ts';
import { createValueStore } from './valueStore.ts';

/** A header or a footer that somebody writes in. */
export interface PageZone {
  name: string;
  leave: () => void;
}

interface Opened {
  /** The path of its main file; empty when there is none. */
  file: string;
  /** Null when that is not there. */
  bytes: Uint8Array | null;
  /** Of these bytes. */
  etag: string | null;
  /** Comes with a document that one may write in. */
  ribbon?: Ribbon | undefined;
}

/** What is known of a document for as long as its page is open. */
export class DocumentSession {
  readonly file: string;
  bytes = $state.raw<Uint8Array | null>(null);
  readonly etag: string | null;
  readonly ribbon: Ribbon | undefined;
  readonly controller = createValueStore<CaretController>();
  readonly zone = createValueStore<PageZone>();
  /** What the ribbon does with the text, and the way back into it. */
  act: (act: (caret: CaretController) => void) => void = () => {};
  focusText = () => {};
  openZone: (isFooter: boolean) => void = () => {};

  constructor({ file, bytes, etag, ribbon }: Opened) {
    this.file = file;
    this.bytes = bytes;
    this.etag = etag;
    this.ribbon = ribbon;
  }
}
