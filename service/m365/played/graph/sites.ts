import type { Hono } from 'hono';
import * as v from 'valibot';
import { readBody } from '../../../common/body.ts';
import { listOf, part } from '../../../common/sqlPart.ts';
import type { Service } from '../../../common/service.ts';
import { siteAddress } from '../addresses.ts';
import { drivesOf, sitesOf } from '../drives.ts';
import { fault, NOT_FOUND } from '../fault.ts';
import { itemsWhere } from '../items.ts';
import { matchOf, searchItems } from '../search.ts';
import { shortcutTo, wireDrive, wireItems, wireSite } from '../wire.ts';
import { pageAnswer, refuse, type GraphContext, type GraphEnv } from './answers.ts';

const SITES_LISTED = 5;

const querySchema = v.object({
  requests: v.tuple([
    v.object({
      query: v.object({ queryString: v.string() }),
      from: v.optional(v.number(), 0),
      size: v.optional(v.number(), 25),
    }),
  ]),
});

/** The sites that the account reaches, their libraries, and what is searched in either. */
export function serveSites(app: Hono<GraphEnv>, service: Service): void {
  const siteFor = (c: GraphContext) =>
    sitesOf(service, c.get('account').email).find(({ id }) => id === c.req.param('site'));

  app.get('/sites', (c) => {
    const sites = sitesOf(service, c.get('account').email);
    const after = c.req.query('$skiptoken');
    const from = after === undefined ? 0 : sites.findIndex(({ id }) => id === after) + 1;
    const page = sites.slice(from, from + SITES_LISTED);
    const goesOn = from + SITES_LISTED < sites.length;
    return pageAnswer(c, page.map(wireSite), goesOn ? page.at(-1)?.id : undefined);
  });
  app.get('/sites/:site', (c) => {
    const site = siteFor(c);
    return site ? c.json(wireSite(site)) : refuse(c, NOT_FOUND);
  });
  app.get('/sites/:site/drives', (c) => {
    const site = siteFor(c);
    if (!site) return refuse(c, NOT_FOUND);
    return c.json({ value: drivesOf(service, site.id).map(wireDrive) });
  });

  app.get(`/me/drive/:search{search\\(q='.*'\\)}`, (c) => {
    const { email, driveId } = c.get('account');
    const text = c.req.param('search').slice("search(q='".length, -"')".length);
    const page = searchItems(service, {
      driveIds: personalDrives(service, email),
      text: text.replaceAll("''", "'"),
      token: c.req.query('$skiptoken'),
    });
    if (!page.ok) return refuse(c, page);
    const value = wireItems(service, page.items).map((item) =>
      item.parentReference.driveId === driveId ? item : shortcutTo(item),
    );
    return pageAnswer(c, value, page.token);
  });

  /** Takes words in quotes, and the address below which everything has to lie. */
  app.post('/search/query', async (c) => {
    const read = await readBody(c, querySchema);
    if ('refused' in read) return read.refused;
    const [{ query, from, size }] = read.body.requests;
    const [, text = '', path = ''] = /^(.*?) path:"(.*)"$/.exec(query.queryString) ?? [];
    const site = sitesOf(service, c.get('account').email).find(
      ({ id }) => siteAddress(id) === path,
    );
    if (!site) return refuse(c, NOT_FOUND);
    if (!site.isSearchable) return refuse(c, fault(403, 'accessDenied'));
    const driveIds = drivesOf(service, site.id).map(({ id }) => id);
    const matches = matchOf(service, text);
    const found = itemsWhere(
      service,
      part`drive_id IN (${listOf(driveIds)}) AND parent_id IS NOT NULL AND deleted_at IS NULL
        ORDER BY modified_at DESC, id`,
    ).filter(matches);
    // Hits say less than items: neither their version nor what a folder holds.
    const hits = wireItems(service, found.slice(from, from + size)).map((item) => ({
      resource: { ...item, eTag: undefined, ...('folder' in item && { folder: {} }) },
    }));
    const container = {
      total: found.length,
      moreResultsAvailable: from + size < found.length,
      ...(hits.length > 0 && { hits }),
    };
    return c.json({ value: [{ hitsContainers: [container] }] });
  });
}

/** The person's own, and those of colleagues who share something. */
function personalDrives({ database: { sql } }: Service, email: string): string[] {
  const rows = sql.all`SELECT id FROM played_drives WHERE email = ${email} AND site_id IS NULL`;
  return rows.map(({ id }) => String(id));
}
