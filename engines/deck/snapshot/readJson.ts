/** What a text says; nothing when it is no JSON. */
export function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

export function listIn(json: string): unknown[] {
  const list = parsed(json);
  return Array.isArray(list) ? list : [];
}
