import type { Form } from '../together/copy.ts';
import type { Delta } from '../together/loro.ts';

/**
 * An opened file, as its format tells it to the changes. Nodes are named after their place in the file, so that
 * whoever opened the same bytes has the same names; they hold no slash.
 */
export interface HeldFile<Made> {
  form: Form;
  /** Differs for different files. */
  digest: string;
  /** Raise it when `read` or `stretchOf` come to answer something else about the same file. */
  rises: number;
  /** What a node is in the file; nothing for one that was made since. */
  read: (id: string) => Held | undefined;
  /** What is filled together with this node: some 100 paragraphs, or a slide. */
  stretchOf: (id: string) => Stretch | undefined;
  /** A node that is no longer as the file has it. What stands in the file stays as it is. */
  make: (id: string, now: Changed<Made>) => Made;
  /** Whether a child that was made since is left without anything: then it counts as never made. */
  isNothing?: (made: Made) => boolean;
}

export interface Held {
  /** In their order. */
  kids?: readonly string[];
  /** Letters, and whatever signs the format puts between them. */
  text?: string;
}

export interface Stretch {
  /** From 1 to 65,535. */
  number: number;
  nodes: readonly string[];
}

export interface Changed<Made> {
  /** With the formats that were laid over it. */
  text: readonly Delta<string>[];
  kids: readonly Kid<Made>[];
  /** The properties that were changed. */
  set: Readonly<Record<string, unknown>>;
}

export interface Kid<Made> {
  id: string;
  /** It is listed all the same: what stood beside it in the file keeps its place. */
  gone: boolean;
  /** Nothing while it is as the file has it. */
  made: Made | undefined;
}
