import { fillAddress } from '#lib/bridge/channels/address.ts';
import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import type { EXPORT_FORMATS } from './records.ts';

interface DeckToExport {
  deckId: string;
  format: (typeof EXPORT_FORMATS)[number];
  /** Of the deck, for that of the file. */
  name: string;
}

type Exported = { ok: true } | { ok: false; error: string };

async function exportDeck(
  { deckId, format, name }: DeckToExport,
  { client, signal }: PageTools,
): Promise<Exported> {
  if (!deckId) return { ok: false, error: 'no deck' };
  const isCmi5 = format === 'cmi5';
  const address = fillAddress('/v1/decks/:deckId/export', { deckId });
  const query = `?format=${isCmi5 ? 'cmi5' : 'scorm2004'}`;
  const { err, res } = await client.getBlob(address + query, signal && { signal });
  if (err) return { ok: false, error: toBridgeError(err).message };
  const plain = name.replace(/[^\p{L}\p{N}._-]+/gu, '_') || 'deck';
  deviceAdapter.saveFile(res.blob, `${plain}-${isCmi5 ? 'cmi5' : 'scorm'}.zip`);
  return { ok: true };
}

export const deckHandlers = { 'decks:export': pageChannel(exportDeck) };
