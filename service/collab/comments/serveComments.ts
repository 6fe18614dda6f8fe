import type { Hono } from 'hono';
import * as v from 'valibot';
import { anchorSchema } from '#lib/bridge/wire/anchors.ts';
import {
  COMMENT_CURSOR_MAX,
  COMMENT_PAGE_MAX,
  COMMENT_PAGE_SIZE,
  importedCommentsSchema,
  newCommentSchema,
} from '#lib/bridge/wire/comments.ts';
import { onArtifact } from '../../artifacts/assets.ts';
import { MEGABYTE, readBody } from '../../common/body.ts';
import { matchesEtag } from '../../common/etag.ts';
import { pageQuery } from '../../common/paging.ts';
import { problem, refuse } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import { handOver } from './handOver.ts';
import {
  deleteComment,
  importComments,
  moveAnchor,
  setStatus,
  wireComment,
  writeComment,
} from './comments.ts';
import { countComments, findComment, listComments } from './storage.ts';

const listQuery = v.object({
  ...pageQuery(COMMENT_PAGE_SIZE, COMMENT_PAGE_MAX),
  after: v.optional(v.pipe(v.string(), v.maxLength(COMMENT_CURSOR_MAX))),
});

const changeSchema = v.union([
  v.object({ status: v.picklist(['open', 'resolved']) }),
  v.object({ anchor: anchorSchema, baseEtag: v.optional(v.string()) }),
]);

/** The longest of the comments that one file may bring at once. */
const LONGEST_IMPORT = 64 * MEGABYTE;

/** What is said about an artefact, to everybody who may read it. */
export function serveComments(app: Hono<Env>, service: Service): void {
  const base = '/v1/library-artifacts/:id/comments';
  const on = onArtifact(service);

  app.get(
    base,
    on((c, found) => {
      const query = v.safeParse(listQuery, c.req.query());
      if (!query.success) return problem(c, refuse(400, 'The query cannot be read.'));
      const { artifact, access } = found;
      const { total, changed } = countComments(service, artifact.id);
      const etag = `${changed}-${Number(access.canWrite)}${Number(access.canComment)}`;
      c.header('ETag', `"${etag}"`);
      const known = c.req.header('If-None-Match');
      if (known !== undefined && matchesEtag(known, etag)) return c.body(null, 304);
      const { limit, after: cursor } = query.output;
      const after = cursor === undefined ? undefined : findComment(service, artifact.id, cursor);
      const rows = listComments(service, artifact.id, { limit: limit + 1, after });
      const page = rows.slice(0, limit);
      return c.json({
        comments: page.map((row) => wireComment(service, found, c.get('account').id, row)),
        total,
        next: rows.length > limit ? (page.at(-1)?.id ?? null) : null,
        canComment: access.canComment,
      });
    }),
  );

  app.post(
    base,
    on(async (c, found) => {
      const read = await readBody(c, newCommentSchema);
      if ('refused' in read) return read.refused;
      const account = c.get('account');
      const written = writeComment(service, found, account.id, read.body);
      if ('ok' in written) return problem(c, written);
      const { comment, isNew } = written;
      const agent = isNew ? handOver(service, found, account, comment) : null;
      return c.json(
        { ...wireComment(service, found, account.id, comment), agent },
        isNew ? 201 : 200,
      );
    }),
  );

  app.post(
    `${base}/import`,
    on(async (c, { artifact, access }) => {
      const read = await readBody(c, importedCommentsSchema, LONGEST_IMPORT);
      if ('refused' in read) return read.refused;
      if (!access.canWrite) return problem(c, refuse(403, 'You may not change this.'));
      importComments(service, artifact, read.body.comments);
      return c.json({ ok: true });
    }),
  );

  app.patch(
    `${base}/:comment`,
    on(async (c, found) => {
      const read = await readBody(c, changeSchema);
      if ('refused' in read) return read.refused;
      const { id: accountId } = c.get('account');
      const id = c.req.param('comment') ?? '';
      const changed =
        'status' in read.body
          ? setStatus(service, found, accountId, id, read.body.status)
          : moveAnchor(service, found, id, read.body.anchor, c.req.header('If-Match'));
      return 'ok' in changed
        ? problem(c, changed)
        : c.json(wireComment(service, found, accountId, changed));
    }),
  );

  app.delete(
    `${base}/:comment`,
    on((c, found) => {
      const refusal = deleteComment(
        service,
        found,
        c.get('account').id,
        c.req.param('comment') ?? '',
      );
      return refusal ? problem(c, refusal) : c.json({ ok: true });
    }),
  );
}
