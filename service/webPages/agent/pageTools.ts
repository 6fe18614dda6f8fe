import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import * as v from 'valibot';
import { tool, type ActingCall } from '../../area/tool.ts';
import { writeArtifactFiles, type ArtifactFile } from '../../artifacts/artifacts.ts';
import { authorOf, beginDocument, endDocument } from '../../artifacts/writtenByRun.ts';
import { keepContent } from '../../common/contents.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { fail, inRoom } from './inRoom.ts';
import { change, path, planOf, text } from './planChange.ts';
import { changeElement } from './pointedElement.ts';
import { readCopies } from './readCopies.ts';
import { writeAlong, type Written } from './writeAlong.ts';

const artifact = v.pipe(v.string(), v.description('The id of the web page'));
const pictures = v.pipe(
  v.optional(v.array(path), []),
  v.description('Files of the conversation that the page shows; they get the same path in it'),
);

/** How agents write web pages that people have open: they come into the room, and everybody sees them work. */
export const pageTools = {
  make_web_page: tool({
    does: 'Makes a new web page of several files beside the conversation, where the person sees it grow. Name styles, scripts and pictures by their relative paths; what lies on other hosts is missing until the person allows it. Change one that is there with change_web_page.',
    args: v.object({
      title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
      files: v.pipe(
        v.array(v.object({ path, text })),
        v.minLength(1),
        v.maxLength(50),
        v.description('The page that comes first stands first'),
      ),
      pictures,
    }),
    changes: 'files',
    async act(call, { title, files, pictures }) {
      // What is stored on the way belongs to no other transaction.
      await undefined;
      const [entry] = files;
      if (!entry || !isHtmlFile(entry.path)) return fail('The first file must be an HTML file.');
      const begun = beginDocument(call, {
        title,
        kind: 'html',
        extension: 'html',
        mainFile: entry.path,
        files: (path) => [emptyPage(call, path, title), ...filesOf(call, pictures)],
      });
      if (!begun) return fail(OUTPUTS.stopped);
      const made = { artifactId: begun.id, kind: begun.kind, title };
      const result = await inRoom(call, begun.id, async (seat) => {
        for (const file of files) {
          const written = await writeAlong(call, seat, file.path, () => file.text);
          if (written !== 'done') return fail(OUTPUTS[written]);
        }
        return { ok: true, output: `“${title}” is there. Its id is ${begun.id}.` };
      });
      const store = () => endDocument(call, made, { sections: files.length, more: false });
      return result.ok ? { ...result, made, store } : { ...result, made };
    },
  }),

  read_web_page: tool({
    does: 'Reads a file of a web page as it is now, and names its other files.',
    args: v.object({
      artifact,
      path: v.pipe(v.optional(v.string()), v.description('Without it, the page that comes first')),
    }),
    act: (call, { artifact, path }) =>
      inRoom(call, artifact, ({ page }) => {
        const name = path ?? page.meta.entry;
        const read = page.text(name);
        const others = page.files().map((file) => file.path);
        if (read === null)
          return fail(`There is no such text. The files are: ${others.join(', ')}`);
        readCopies(call, artifact).set(name, read);
        return { ok: true, output: `${read}\n\n[${name} of: ${others.join(', ')}]` };
      }),
  }),

  change_web_page: tool({
    does: 'Changes files of a web page while people go on writing there. They see it happen, and can take all of it back. Read the files first.',
    args: v.object({
      artifact,
      files: v.pipe(v.array(change), v.minLength(1), v.maxLength(50)),
      pictures,
    }),
    // Whoever called the agent from there wants this, and need not be asked in the conversation.
    changes: 'files',
    act: (call, { artifact, files, pictures }) =>
      inRoom(call, artifact, async (seat, { access, artifact: { id } }) => {
        if (!access.canWrite) return fail(READ_ONLY);
        const { service, run } = call;
        writeArtifactFiles(service, id, filesOf(call, pictures), authorOf(run));
        const copies = readCopies(call, artifact);
        for (const one of files) {
          const path = one.path === ENTRY ? seat.page.meta.entry : one.path;
          const copy = copies.get(path);
          const plan = planOf({ ...one, path }, copy);
          const written = await writeAlong(call, seat, path, plan);
          if (written !== 'done') return fail(`${path}: ${OUTPUTS[written]}`);
          // What others have written meanwhile it has not read.
          const known = copy === undefined ? one.text : plan(copy);
          if (known === undefined) copies.delete(path);
          else copies.set(path, known);
        }
        return { ok: true, output: 'All of it stands there now.' };
      }),
  }),

  change_page_element: tool({
    does: 'Changes how one element of a web page looks: the one that a comment points at.',
    args: v.object({
      artifact,
      comment: v.pipe(v.string(), v.description('The id of the thread of comments')),
      style: v.pipe(
        v.record(v.string(), v.string()),
        v.description('Properties of CSS, such as {"width": "50%"}'),
      ),
    }),
    changes: 'files',
    act: (call, { artifact, comment, style }) =>
      inRoom(call, artifact, async (seat, { access, artifact: { id } }) => {
        if (!access.canWrite) return fail(READ_ONLY);
        const change = changeElement(call, id, seat.page, comment, style);
        if (!change) return fail('The comment points at nothing that is still there.');
        const written = await writeAlong(call, seat, change.path, change.plan);
        return { ok: written === 'done', output: OUTPUTS[written] };
      }),
  }),
};

export type PageTools = typeof pageTools;

/** For examples, which cannot know how the first page is called. */
export const ENTRY = 'the first page';

const READ_ONLY = 'The person may not write there.';
const OUTPUTS: Readonly<Record<Written, string>> = {
  done: 'It stands there now.',
  impossible:
    'A passage does not stand there exactly once, the file was not read, or it is no text of at most 1 MB. Read it again.',
  stopped: 'It was stopped, or somebody took it back. Ask what they want.',
};

/** What people see until the agent has written something. */
function emptyPage({ service }: ActingCall, path: string, title: string): ArtifactFile {
  const plain = title.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
  const bytes = Buffer.from(`<!doctype html>\n<title>${plain}</title>\n`);
  return { path, sha256: keepContent(service, bytes), size: bytes.length };
}

const filesOf = ({ service, run }: ActingCall, paths: readonly string[]): ArtifactFile[] =>
  paths.flatMap((path) => {
    const file = findFile(service, run, path);
    return file ? [{ path, sha256: file.sha256, size: file.size }] : [];
  });
