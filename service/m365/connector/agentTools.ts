import * as v from 'valibot';
import { tool, type Tool, type ToolCall, type ToolResult } from '../../area/tool.ts';
import { readContent } from '../../common/contents.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { callGraph } from './callGraph.ts';
import { connectionOf } from './connections.ts';
import type { Connector } from './connector.ts';
import { deleteItems } from './deleteItems.ts';
import { itemAtPath } from './itemAtPath.ts';
import { changeItem } from './itemDetails.ts';
import { itemPath, listFiles } from './listFiles.ts';
import type { Refused } from './refusals.ts';

const named = (what: string) =>
  v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(400), v.description(what));
const place = {
  site: v.optional(named('The SharePoint site; leave it out for the OneDrive of the person')),
  library: v.optional(named('The document library of the site; leave it out for the first one')),
};
const path = named(
  'The file or folder with the folders that lead there, such as Courses/Plan.docx',
);
const folder = v.optional(
  v.pipe(v.string(), v.maxLength(400), v.description('The folder; leave it out for the top')),
  '',
);

/** What agents do with files in OneDrive and SharePoint; the person is asked before anything changes. */
export function m365Tools(connector: Connector) {
  return {
    files_search: tool({
      does: 'Finds files and folders by their names in the OneDrive of the person, the latest first.',
      args: v.object({ query: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(200)) }),
      async act({ run }, { query: q }) {
        const found = await listFiles(connector, run.accountId, { q });
        if (!found.ok) return failed(found);
        const lines = found.listing.items.map(({ folderPath, name }) =>
          [folderPath, name].filter(Boolean).join('/'),
        );
        return { ok: true, output: lines.join('\n'), facts: { total: lines.length } };
      },
    }),

    files_rename: tool({
      does: 'Gives a file or folder in OneDrive or SharePoint another name.',
      args: v.object({ path, name: named('The new name, with its ending'), ...place }),
      changes: 'outside',
      async act(call, { name, ...where }) {
        const { accountId } = call.run;
        const found = await itemAtPath(connector, accountId, where);
        if (!found.ok) return failed(found);
        const changed = await changeItem(connector, accountId, versioned(found), { name });
        return changed.ok ? done(call, `It is called “${name}” now.`) : failed(changed);
      },
    }),

    files_move: tool({
      does: 'Puts a file or folder in OneDrive or SharePoint into another folder of the same drive or library.',
      args: v.object({ path, folder, ...place }),
      changes: 'outside',
      async act(call, { path, folder, ...where }) {
        const { accountId } = call.run;
        const found = await itemAtPath(connector, accountId, { path, ...where });
        if (!found.ok) return failed(found);
        const target = await itemAtPath(connector, accountId, { path: folder, ...where });
        if (!target.ok) return failed(target);
        const change = { folderId: target.item.id };
        const changed = await changeItem(connector, accountId, versioned(found), change);
        return changed.ok ? done(call, `It lies in “${folder || '/'}” now.`) : failed(changed);
      },
    }),

    files_upload: tool({
      does: 'Puts a file of the conversation into OneDrive or SharePoint. A file of the same name there stays as it is.',
      args: v.object({ file: named('The path of the file in the conversation'), folder, ...place }),
      changes: 'outside',
      async act(call, { file: from, folder, ...where }) {
        const { service, run } = call;
        const file = findFile(service, run, from);
        const content = file && readContent(service, file.sha256);
        if (!content) return { ok: false, output: 'There is no such file in the conversation.' };
        const target = await itemAtPath(connector, run.accountId, { path: folder, ...where });
        if (!target.ok) return failed(target);
        const name = from.split('/').at(-1) ?? from;
        const sent = await callGraph(connector, run.accountId, {
          method: 'PUT',
          path: `${itemPath(target.driveId, target.item.id)}:/${encodeURIComponent(name)}:/content?@microsoft.graph.conflictBehavior=fail`,
          headers: { 'Content-Type': 'application/octet-stream' },
          bytes: new Uint8Array(content),
        });
        return sent.ok ? done(call, `“${name}” lies in “${folder || '/'}” now.`) : failed(sent);
      },
    }),

    files_delete: tool({
      does: 'Puts a file or folder of OneDrive or SharePoint into the recycle bin there.',
      args: v.object({ path, ...place }),
      changes: 'outside',
      async act(call, where) {
        const { accountId } = call.run;
        const found = await itemAtPath(connector, accountId, where);
        if (!found.ok) return failed(found);
        const { kept } = await deleteItems(connector, accountId, [versioned(found)]);
        const [stays] = kept;
        return stays
          ? failed({ ok: false, reason: stays.reason })
          : done(call, 'It lies in the recycle bin there.');
      },
    }),
  };
}

export type M365Tools = ReturnType<typeof m365Tools>;

/** The same tools, for agents of people who let them use their account. */
export function onlyGranted(
  connector: Connector,
  tools: Readonly<Record<string, Tool>>,
): Record<string, Tool> {
  const guarded = ({ act, ...rest }: Tool): Tool => ({
    ...rest,
    act: (call, args, answer) =>
      connectionOf(connector, call.run.accountId)?.data.runs === false
        ? NOT_GRANTED
        : act(call, args, answer),
  });
  return Object.fromEntries(Object.entries(tools).map(([name, one]) => [name, guarded(one)]));
}

const NOT_GRANTED: ToolResult = {
  ok: false,
  output: 'The person does not let agents use their Microsoft account. They can in the settings.',
  facts: { m365Refusal: { code: 'not_for_runs' } },
};

interface Found {
  driveId: string;
  item: { id: string; eTag?: string | undefined };
}

const versioned = ({ driveId, item: { id: itemId, eTag = '*' } }: Found) => ({
  driveId,
  itemId,
  eTag,
});

/** Pages that show these files hear that they are others now. */
function done({ service, run }: ToolCall, output: string): ToolResult {
  return {
    ok: true,
    output,
    store() {
      service.events.note(run.accountId, 'm365.changed', { about: 'files' });
      return [];
    },
  };
}

/** By these words the conversation knows why. */
const CODES = new Map<Refused['reason'], string>([
  ['reconnect', 'unauthorized'],
  ['not_connected', 'unauthorized'],
  ['retained', 'forbidden'],
  ['changed', 'conflict'],
  ['name_taken', 'conflict'],
  ['storage_quota_exceeded', 'quota_exceeded'],
]);

function failed({ reason, retryAfterSeconds }: Refused): ToolResult {
  const code = CODES.get(reason) ?? reason;
  const wait = retryAfterSeconds === undefined ? '' : ` Ask again in ${retryAfterSeconds} s.`;
  return {
    ok: false,
    output: `Microsoft 365 refuses this: ${reason.replaceAll('_', ' ')}.${wait}`,
    facts: { m365Refusal: { code, ...(retryAfterSeconds !== undefined && { retryAfterSeconds }) } },
  };
}
