import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { LaidParagraph } from '../draw/text/layoutSceneText.ts';
import { setParagraph } from '../draw/text/setParagraph.ts';
import type { Place, SceneLink, SceneRun } from '../scene.ts';

export interface LinkLine {
  link: SceneLink;
  text: string;
  /** Which link of the paragraph, and which of its lines. */
  order: number;
  line: number;
  place: Place;
}

/** Where the linked words of a paragraph stand, line by line, before it is turned. */
export function linkLines(paragraph: LaidParagraph, engine: LayoutEngine): LinkLine[] {
  const links = linksIn(paragraph.runs);
  if (links.length === 0) return [];
  setParagraph(engine, paragraph);
  return links.flatMap(({ link, text, from }, order) => {
    const rectangles = engine.selectionRects(from, from + bytesOf(text));
    return Array.from({ length: rectangles.length / 4 }, (_, line): LinkLine => {
      const [x = 0, y = 0, w = 0, h = 0] = rectangles.subarray(4 * line, 4 * line + 4);
      const place = { x: paragraph.x + x, y: paragraph.y + y, w, h };
      return { link, text, order, line, place };
    });
  });
}

/** A link whose words look differently is several runs, and still one link. */
function linksIn(runs: readonly SceneRun[]) {
  const links: { link: SceneLink; text: string; from: number }[] = [];
  let at = 0;
  let before: SceneLink | undefined;
  for (const { t, link } of runs) {
    const last = links.at(-1);
    if (link && last && before && isSame(before, link)) last.text += t;
    else if (link) links.push({ link, text: t, from: at });
    before = link;
    at += bytesOf(t);
  }
  return links;
}

const isSame = (one: SceneLink, other: SceneLink) => JSON.stringify(one) === JSON.stringify(other);

/** The engine counts its text in bytes. */
const encoder = new TextEncoder();
const bytesOf = (text: string) => encoder.encode(text).length;
