/** Something that can be connected. */
export interface ConnectorDef {
  provider: string;
  label: string;
  description: string;
  /** An account that the sign-in lends, or a server that is connected with a key of its own. */
  authType: 'lent' | 'key';
}

interface Row {
  provider: string;
  /** "connected", "error", "disconnected" or another. */
  status: string;
}

interface Listed<Its extends Row> {
  def: ConnectorDef;
  /** What is lent has none. */
  row: Its | undefined;
}

/** What a search finds among all that can be connected, in two lists that keep its order. */
export function splitConnectorCatalogue<Its extends Row>(
  catalogue: readonly ConnectorDef[],
  rows: readonly Its[],
  search: string,
  lentConnected: ReadonlySet<string> = new Set(),
): { connected: Listed<Its>[]; available: Listed<Its>[] } {
  const wanted = search.trim().toLowerCase();
  const connected: Listed<Its>[] = [];
  const available: Listed<Its>[] = [];
  for (const def of catalogue) {
    const { provider, label, description, authType } = def;
    if (!`${label} ${description}`.toLowerCase().includes(wanted)) continue;
    const isLent = authType === 'lent';
    const row = isLent ? undefined : rows.find((one) => one.provider === provider);
    const isConnected = isLent
      ? lentConnected.has(provider)
      : row !== undefined && row.status !== 'disconnected';
    (isConnected ? connected : available).push({ def, row });
  }
  return { connected, available };
}
