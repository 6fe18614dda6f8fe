import * as v from 'valibot';
import type { Envelope, News } from '../../mail/mailServer.ts';
import { pathPart } from '../connector/callGraph.ts';
import { addressOf, mailboxFailure, type Asker } from './askMailbox.ts';
import { ENVELOPE_QUERY, envelopeOf, graphMailSchema, type GraphMail } from './graphMail.ts';

/** Of each folder, so many mails are known. */
const NEWEST = 5_000;
/** A mailbox answers no more requests at once. */
const AT_ONCE = 4;

interface Changes {
  fresh: string[];
  gone: string[];
  place: string;
}

/** What has come and gone since a place, or all that is there when the other side has forgotten that place. */
export async function mailboxNews(
  asker: Asker,
  folder: { id: string; path: string },
  since: string | undefined,
): Promise<News> {
  const changes = since === undefined ? undefined : await changesSince(asker, since);
  if (!changes) return newestMails(asker, folder);
  const { fresh, gone, place } = changes;
  return { mails: await envelopesOf(asker, folder.path, fresh), gone, place };
}

const changesPage = v.object({
  value: v.array(v.object({ id: v.string(), '@removed': v.optional(v.unknown()) })),
  '@odata.nextLink': v.optional(v.string()),
  '@odata.deltaLink': v.optional(v.string()),
});

async function changesSince(asker: Asker, since: string): Promise<Changes | undefined> {
  const [fresh, gone] = [new Set<string>(), new Set<string>()];
  const headers = { Prefer: 'odata.maxpagesize=500' };
  for (let next = since; ;) {
    const answer = await asker.ask({ path: next, headers });
    if (!answer.ok && answer.reason === 'cursor_gone') return undefined;
    if (!answer.ok) throw mailboxFailure(answer);
    const page = v.parse(changesPage, answer.body);
    for (const { id, '@removed': removed } of page.value) {
      (removed ? gone : fresh).add(id);
      (removed ? fresh : gone).delete(id);
    }
    const place = page['@odata.deltaLink'];
    if (place !== undefined) return { fresh: [...fresh], gone: [...gone], place };
    next = v.parse(v.string(), page['@odata.nextLink']);
  }
}

async function newestMails(
  asker: Asker,
  { id, path }: { id: string; path: string },
): Promise<News> {
  const at = `/me/mailFolders/${pathPart(id)}/messages`;
  const query = { $top: '250', $orderby: 'receivedDateTime desc', ...ENVELOPE_QUERY };
  const listed = new Map<string, GraphMail>();
  let oldest = '';
  for await (const mail of asker.list(addressOf(at, query), graphMailSchema)) {
    listed.set(mail.id, mail);
    if (listed.size < NEWEST) continue;
    oldest = mail.receivedDateTime;
    break;
  }
  // Asked for afterwards: what has come or gone meanwhile is known by it.
  const changes = await changesSince(
    asker,
    addressOf(`${at}/delta`, {
      $select: 'id',
      ...(oldest && { $filter: `receivedDateTime ge ${oldest}` }),
    }),
  );
  if (!changes) throw new Error('Microsoft names no place from which on changes are told.');
  const known = changes.fresh.flatMap((one) => listed.get(one) ?? []);
  const others = changes.fresh.filter((one) => !listed.has(one));
  const mails = [
    ...known.map((mail) => envelopeOf(mail, path, asker.email)),
    ...(await envelopesOf(asker, path, others)),
  ];
  return { mails, gone: [], isWhole: true, place: changes.place };
}

async function envelopesOf(
  asker: Asker,
  folder: string,
  ids: readonly string[],
): Promise<Envelope[]> {
  const envelopes: Envelope[] = [];
  for (let from = 0; from < ids.length; from += AT_ONCE) {
    const mails = ids.slice(from, from + AT_ONCE).map(async (id) => {
      const path = addressOf(`/me/messages/${pathPart(id)}`, ENVELOPE_QUERY);
      const answer = await asker.ask({ path });
      // It went while it was asked about, which the next news will tell.
      if (!answer.ok && answer.reason === 'not_found') return [];
      if (!answer.ok) throw mailboxFailure(answer);
      return [envelopeOf(v.parse(graphMailSchema, answer.body), folder, asker.email)];
    });
    envelopes.push(...(await Promise.all(mails)).flat());
  }
  return envelopes;
}
