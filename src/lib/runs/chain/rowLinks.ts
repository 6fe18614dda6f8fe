import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { decodedSegment } from '#lib/core/routes/address.ts';
import { urlHost } from '#lib/core/urlHost.ts';
import {
  isRecord,
  listAt,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { chipOf } from '../kinds/chip/chipKind.ts';
import { pathMentionOf } from '#lib/bridge/runEvents/pathMention.ts';
import { toolGlyph } from '../sentences/toolGlyphs.ts';
import type { ChainStepFields } from './stepFields.ts';

/** A file of the thread, and the line that matters. */
export interface PathRef {
  path: string;
  line?: number;
}

/** A page that a run read, cited or made. */
export interface Source {
  url: string;
  title: string;
}

/** The file that a row is about; `text` is what the row says. */
export function pathRefOf(
  event: RunEvent,
  { toolPath, toolRange, toolName }: ChainStepFields,
  text: string,
): PathRef | undefined {
  if (toolPath !== undefined) return { path: toolPath, ...(toolRange && { line: toolRange[0] }) };
  const payload = payloadOf(event);
  const args = recordAt(payload, 'toolArgs');
  const files = pushedFiles(payload);
  const pushed = files.length === 1 ? files[0] : undefined;
  const named = event.eventType === 'report.finished' ? textAt(payload, 'path') : undefined;
  const path = named ?? textAt(args, 'path') ?? madeFile(payload) ?? pushed;
  // A folder cannot be shown, and what was deleted is gone.
  const isGone = toolName !== undefined && toolGlyph(toolName)?.glyph === 'delete';
  if (path !== undefined && /\.\w+$/.test(path)) return isGone ? undefined : { path };
  return pathMentionOf(text) ?? undefined;
}

/** The file that a step hands to the person. */
function madeFile(payload: Payload): string | undefined {
  const file = /^\/v1\/thread\/[^/]+\/files\/asset\/([^?#]+)/.exec(
    chipOf(payload)?.href ?? '',
  )?.[1];
  return file && decodedSegment(file);
}

/** The files that an agent's computer handed over. */
export function pushedFiles(payload: Payload): string[] {
  return listAt(payload, 'files').flatMap((file) =>
    isRecord(file) ? (textAt(file, 'relPath') ?? []) : [],
  );
}

export function sourceOf(event: RunEvent): Source | undefined {
  const payload = payloadOf(event);
  const chip = chipOf(payload);
  if (chip) return { url: chip.href, title: chip.title };
  return textAt(payload, 'url') === undefined ? undefined : sourceIn(payload);
}

/** A page as events name it; undefined for an address that must not become a link. */
export function sourceIn(page: Payload): Source | undefined {
  const url = safeAddress(textAt(page, 'resourceUrl') ?? textAt(page, 'url'));
  return url === null ? undefined : { url, title: textAt(page, 'title') ?? (urlHost(url) || url) };
}
