import { commentAnchors, commentRecords, commentsByBlock } from './comments.ts';
import { openDocumentFile } from './file/documentFile.ts';
import { Formats } from './formats/formats.ts';
import { readLists } from './formats/numbering.ts';
import { Styles } from './formats/styles.ts';
import { readTheme } from '../office/theme.ts';
import { bookmarksOf, headingsOf } from './headings.ts';
import { Notes } from './notes.ts';
import { ParagraphIds } from './paragraphIds.ts';
import { revisionsInText } from './revisionList.ts';
import { sectionsOf } from './sections.ts';
import { onceEdited, Story, type Opened } from './story.ts';
import { CellStyles } from './tables/cellStyles.ts';
import { nodesOfFile } from './text/nodes.ts';

export type OpenDocument = ReturnType<typeof openDocument>;

/** Opens a file with all that its text needs, so that a broken one fails here and not while somebody reads. */
export function openDocument(bytes: Uint8Array) {
  const file = openDocumentFile(bytes);
  const styles = new Styles(file.related('styles'));
  const lists = readLists(file.related('numbering'), styles);
  const theme = readTheme(file.parts.xml(file.parts.related('theme', file.main) ?? ''));
  const formats = new Formats({ theme, styles, lists, settings: file.related('settings') });
  const opened: Opened = {
    file,
    formats,
    cellStyles: new CellStyles(formats),
    nodes: nodesOfFile(formats.distinct, file.parts),
    placeholder: '',
  };
  const body = new Story(opened, file.main, file.body);
  const sections = onceEdited(body, (story) => sectionsOf(opened, story));
  const zones = new Map<string, Story>();
  const zone = (handle: number) => {
    const part = sections().zones[handle] ?? '';
    const root = opened.nodes.text(part);
    if (root && !zones.has(part)) zones.set(part, new Story(opened, part, root));
    return zones.get(part);
  };
  for (const handle of sections().zones.keys()) zone(handle);
  const notes = new Notes(opened);
  const noteReferences = onceEdited(body, (story) => notes.references(story));
  const ids = new ParagraphIds(file.digest, file.main);
  return {
    opened,
    /** All texts that pages show. */
    stories: () => [body, ...zones.values(), ...notes.stories()],
    body,
    notes,
    zone,
    sections,
    headings: onceEdited(body, headingsOf),
    bookmarks: onceEdited(body, bookmarksOf),
    noteReferences,
    noteRecords: () => notes.records(noteReferences()),
    comments: commentRecords(opened),
    commentAnchors: onceEdited(body, commentAnchors),
    commentsByBlock: onceEdited(body, commentsByBlock),
    revisions: onceEdited(body, (story) => [...revisionsInText(story, opened.nodes)]),
    ids: onceEdited(body, (story) => {
      ids.take(story);
      return ids;
    }),
  };
}
