import * as v from 'valibot';
import { outsideSchema } from './outsideHosts.ts';
import type { SCROLL_FORWARD_KIND } from './pageFrameKinds.ts';

export {
  LONGEST_ELEMENT_TEXT,
  PAGE_FRAME_MESSAGES,
  SCROLL_FORWARD_KIND,
} from './pageFrameKinds.ts';

/**
 * What a page of ours and the web page in its frame tell each other: plain objects, each with its `kind`. Between them
 * stands the outer page of the frame, which passes on what it knows.
 */

const number = v.number();
const box = { x: number, y: number, width: number, height: number };

/** An element of the web page, its box in pixels of the frame. */
const elementSchema = v.object({
  ...box,
  tag: v.string(),
  /** Where it stands in the page, as `sourceElementsOf` counts too. */
  locator: v.pipe(v.string(), v.minLength(1), v.maxLength(512)),
  /** The address of the file that it stands in. */
  source: v.optional(v.string()),
  /** The first `LONGEST_ELEMENT_TEXT` letters of its text, as they stand there. */
  text: v.optional(v.string()),
  /** Its markup; only of what somebody types in. */
  inner: v.optional(v.string()),
});
export type FrameElement = v.InferOutput<typeof elementSchema>;

const asked = { id: v.string(), path: v.string() };

const selectionSchema = v.object({
  rect: v.object(box),
  bold: v.boolean(),
  italic: v.boolean(),
  /** The address of the link that it stands in. */
  link: v.nullable(v.string()),
});
export type TextSelection = v.InferOutput<typeof selectionSchema>;

/** From the frame. `path` is that of the page that it shows: "/" for the first one, or "/" and the path of the file. */
const frameMessageSchema = v.variant('kind', [
  v.object({
    kind: v.literal('dovrane-capture-element'),
    ...asked,
    element: v.optional(elementSchema),
  }),
  v.object({
    kind: v.literal('dovrane-capture-zone'),
    ...asked,
    elements: v.optional(v.array(elementSchema)),
  }),
  /** By their locators; those that are gone are missing. */
  v.object({
    kind: v.literal('dovrane-capture-locate'),
    ...asked,
    elements: v.record(v.string(), elementSchema),
  }),
  /** How the page looks, as a "data:" address; missing when it could not be drawn. */
  v.object({
    kind: v.literal('dovrane-page-picture'),
    ...asked,
    picture: v.optional(v.pipe(v.string(), v.regex(/^data:image\/(png|jpeg);base64,/))),
  }),
  /** Another page, or something else stands in it. */
  v.object({ kind: v.literal('dovrane-page-changed') }),
  v.object({ kind: v.literal('dovrane-page-scrolled') }),
  v.object({ kind: v.literal('dovrane-frame-shown') }),
  v.object({ kind: v.literal('dovrane-frame-live-stopped') }),
  /** All that the page has asked other hosts for in vain. */
  v.object({ kind: v.literal('dovrane-page-outside'), missing: v.array(outsideSchema) }),
  /**
   * It leads to another host: by a "press" on it, by what somebody has filled in (a "form"), or "alone", and then it is
   * gone from the frame.
   */
  v.object({
    kind: v.literal('dovrane-page-leads'),
    address: v.pipe(v.string(), v.url(), v.regex(/^(https?|mailto|tel):/i)),
    by: v.picklist(['press', 'form', 'alone']),
  }),
  /** What came from outside waits until the caret leaves. */
  v.object({ kind: v.literal('dovrane-page-update-held') }),
  /** The caret came into an element: it is typed in from now on, unless a "dovrane-text-refuse" comes. */
  v.object({ kind: v.literal('dovrane-text-began'), path: v.string(), element: elementSchema }),
  v.object({ kind: v.literal('dovrane-text-typed'), path: v.string(), element: elementSchema }),
  v.object({ kind: v.literal('dovrane-text-left') }),
  /** What is selected in it; null when nothing is. */
  v.object({
    kind: v.literal('dovrane-text-selected'),
    selection: v.nullable(selectionSchema),
  }),
]);
export type FrameMessage = v.InferOutput<typeof frameMessageSchema>;

/** A script of the web page can send whatever it likes. */
export function readFrameMessage(data: unknown): FrameMessage | null {
  const read = v.safeParse(frameMessageSchema, data);
  return read.success ? read.output : null;
}

type Box = Pick<FrameElement, keyof typeof box>;

/** To the frame. */
export type StageMessage =
  | {
      kind: 'dovrane-capture-ask';
      /** Comes back with the answer. */
      id: string;
      ask:
        | { kind: 'dovrane-capture-element'; x: number; y: number }
        | { kind: 'dovrane-capture-zone'; rect: Box };
    }
  | { kind: 'dovrane-capture-locate'; id: string; locators: readonly string[] }
  | { kind: 'dovrane-capture-reveal'; locator: string }
  /** Asks how the whole page looks. */
  | { kind: 'dovrane-page-picture'; id: string }
  | { kind: typeof SCROLL_FORWARD_KIND; x: number; y: number; dx: number; dy: number }
  | PageFilesChanged
  /** Texts can be typed in, or no longer. */
  | { kind: 'dovrane-text-edit'; on: boolean }
  /** The element cannot be typed in after all: it is as it was. */
  | { kind: 'dovrane-text-refuse'; locator: string }
  | { kind: 'dovrane-text-format'; command: TextCommand; address?: string };

/** "hold" keeps the selection while a field outside has the focus, "focus" gives it back to the text. */
export type TextCommand = 'bold' | 'italic' | 'hold' | 'link' | 'unlink' | 'focus';

/** Files that nobody has stored yet. */
export interface PageFilesChanged {
  kind: 'dovrane-page-files-changed';
  /** The path of the first page. */
  entry: string;
  texts: Readonly<Record<string, string>>;
  /** These are all files with text. */
  full: boolean;
  /** Somebody has typed in their text in the page, which may show it otherwise. */
  touched?: readonly string[];
}
