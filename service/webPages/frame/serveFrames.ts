import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import { rootedStyles } from '@dovrane/engines/pages/rootAddresses.ts';
import { entryOf, isHtmlFile, isSiteTextFile } from '@dovrane/engines/pages/siteFiles.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { artifactHref, sharedLinkHref } from '#lib/core/routes/library.ts';
import { filesOfArtifact, findArtifactFile, type Artifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { MEGABYTE, readBody } from '../../common/body.ts';
import { notFound, problem } from '../../common/refusal.ts';
import { sendContent } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { signedInOnly } from '../../common/session.ts';
import { textOf } from '../storedPage.ts';
import { openedByLink, shownByLink } from '../../sharing/serveLinks.ts';
import { allowedHosts } from '../allowedHosts.ts';
import {
  addressOf,
  folderOf,
  GONE_PAGE,
  innerPage,
  OUTER_POLICY,
  outerPage,
  pagePolicy,
} from './framePages.ts';
import { digestOf, openFrames, type Frame } from './frames.ts';

const textsSchema = v.object({ texts: v.record(v.string(), v.string()) });
/** As much as a page that can be saved. */
const LARGEST = 32 * MEGABYTE;

/** Web pages in frames: a page of ours, and in it the artefact's, which is a stranger to the service. */
export function serveFrames(app: Hono<Env>, service: Service): void {
  const frames = openFrames(service);

  const show = (
    c: Context<Env>,
    artifact: Artifact | undefined,
    { viewer, locale }: { viewer: Frame['viewer']; locale: string },
  ) => {
    const version = Number(c.req.query('version')) || undefined;
    const entry = artifact && entryIn(service, artifact, version);
    if (!artifact || entry === undefined) return problem(c, notFound('page'));
    const { id: artifactId, title } = artifact;
    if (isAlone(c)) return c.redirect(pageAround(viewer, artifactId));
    const token = frames.open({ viewer, artifactId, version });
    c.header('Cache-Control', 'no-store');
    c.header('Content-Security-Policy', OUTER_POLICY);
    return c.html(outerPage({ token, entry, title, locale }));
  };

  app.get('/artifact/:id/frame', signedInOnly(service.accounts), (c) => {
    const { id: accountId, locale } = c.get('account');
    const found = reachable(service, accountId, c.req.param('id'));
    const viewer = { accountId, session: c.get('session') };
    return show(c, found?.artifact, { viewer, locale });
  });

  app.get('/api/share/:code/frame', (c) => {
    const opened = openedByLink(c, service, c.req.param('code'));
    if (!opened) return problem(c, notFound('link'));
    const { link, artifact } = opened;
    return show(c, artifact, { viewer: { link }, locale: c.req.query('lang') ?? '' });
  });

  app.get('/page-frame/:token/:path{.*}', async (c) => {
    const { token, path } = c.req.param();
    const frame = frames.find(token);
    const artifact = frame && artifactFor(service, frame);
    if (artifact && isAlone(c)) return c.redirect(pageAround(frame.viewer, artifact.id));
    const answer = artifact
      ? await fileFor(c, service, frame, artifact, { token, path })
      : c.html(GONE_PAGE, 404);
    const { headers } = answer;
    // Whoever has no origin is everywhere a stranger, also to the files beside it.
    headers.set('Access-Control-Allow-Origin', '*');
    headers.set('Cross-Origin-Resource-Policy', 'cross-origin');
    headers.set('Cache-Control', 'no-store');
    const policy = pagePolicy(artifact ? allowedHosts(service, artifact.id) : []);
    for (const [name, value] of Object.entries(policy)) headers.set(name, value);
    return answer;
  });

  /** Answers which files the frame has in another form by now. */
  app.put('/v1/page-frames/:token', async (c) => {
    const read = await readBody(c, textsSchema, LARGEST);
    if ('refused' in read) return read.refused;
    const frame = frames.find(c.req.param('token'));
    const isOwn =
      frame && 'accountId' in frame.viewer && frame.viewer.accountId === c.get('account').id;
    if (!isOwn) return problem(c, notFound('frame'));
    const files = filesOfArtifact(service, frame.artifactId);
    const stored = new Map(files.map(({ path, sha256 }) => [path, sha256]));
    const changed = Object.entries(read.body.texts).filter(([path, text]) => {
      const digest = digestOf(text);
      if (stored.get(path) === digest) frame.unsaved.delete(path);
      else frame.unsaved.set(path, text);
      const before = frame.seen.get(path);
      if (before === undefined || before === digest) return false;
      frame.seen.set(path, digest);
      return true;
    });
    return c.json({ changed: changed.map(([path]) => path) });
  });
}

/** What the frame may still show. */
const artifactFor = (service: Service, { viewer, artifactId }: Frame): Artifact | undefined =>
  'link' in viewer
    ? shownByLink(service, viewer.link)
    : reachable(service, viewer.accountId, artifactId)?.artifact;

/** In a tab of its own nothing would stand around the page, and its scripts could lead it anywhere. */
const isAlone = (c: Context) => c.req.header('Sec-Fetch-Dest') === 'document';

const pageAround = (viewer: Frame['viewer'], artifactId: string) =>
  'link' in viewer ? sharedLinkHref(viewer.link.code) : artifactHref(artifactId);

function entryIn(
  service: Service,
  { id, metadata }: Artifact,
  version: number | undefined,
): string | undefined {
  const files = filesOfArtifact(service, id, version);
  const listed = files.map(({ path, size }) => ({ relPath: path, sizeBytes: size }));
  return entryOf(listed, metadata['primaryFile']);
}

async function fileFor(
  c: Context<Env>,
  service: Service,
  frame: Frame,
  artifact: Artifact,
  { token, path: asked }: { token: string; path: string },
): Promise<Response> {
  const entry = entryIn(service, artifact, frame.version) ?? '';
  if (asked === '') return c.redirect(addressOf(token, entry));
  const path = asked.endsWith('/') ? `${asked}index.html` : asked;
  const source = frame.sources.get(path);
  if (c.req.query('source') !== undefined && source !== undefined) return c.text(source);
  const stored = findArtifactFile(service, artifact.id, path, frame.version);
  // A page that is too large to be written in is still shown as one.
  const isText = stored && (isHtmlFile(path) || isSiteTextFile(path, stored.size));
  const text = frame.unsaved.get(path) ?? (isText ? textOf(service, stored) : undefined);
  frame.seen.set(path, text === undefined ? (stored?.sha256 ?? '') : digestOf(text));
  if (text === undefined)
    return stored ? sendContent(c, service, stored) : problem(c, notFound('file'));
  if (!isHtmlFile(path)) {
    const sent = /\.css$/i.test(path) ? rootedStyles(text, folderOf(token)) : text;
    return c.body(sent, 200, { 'Content-Type': `${sentTypeOf(path)}; charset=utf-8` });
  }
  frame.sources.set(path, text);
  return c.html(innerPage(text, { token, path, entry }));
}
