/** What a kind of secret looks like. */
interface SecretShape {
  id: SecretShapeId;
  /** The name that such a secret is first given. */
  name: string;
  pattern: RegExp;
}

export type SecretShapeId =
  'privateKey' | 'gitToken' | 'cloudKey' | 'chatToken' | 'paymentKey' | 'apiKey' | 'webToken';

export interface SecretMatch {
  shape: SecretShape;
  start: number;
  end: number;
}

const SHAPES: readonly SecretShape[] = [
  {
    id: 'privateKey',
    name: 'PRIVATE_KEY',
    pattern: /-----BEGIN [A-Z ]*PRIVATE KEY-----[^]+?-----END [A-Z ]*PRIVATE KEY-----/g,
  },
  {
    id: 'gitToken',
    name: 'REPOSITORY_TOKEN',
    pattern: /\b(?:gh[opsru]_[A-Za-z\d]{36,}|github_pat_\w{22,}|glpat-[\w-]{20,})/g,
  },
  {
    id: 'cloudKey',
    name: 'CLOUD_KEY',
    pattern: /\b(?:(?:AKIA|ASIA)[A-Z\d]{16}\b|AIza[\w-]{35})/g,
  },
  { id: 'chatToken', name: 'CHAT_TOKEN', pattern: /\bxox[abeoprs]-[\w-]{10,}/g },
  { id: 'paymentKey', name: 'PAYMENT_KEY', pattern: /\b[rs]k_(?:live|test)_\w{16,}/g },
  { id: 'apiKey', name: 'API_KEY', pattern: /\bsk-[\w-]{20,}/g },
  {
    id: 'webToken',
    name: 'ACCESS_TOKEN',
    pattern: /\beyJ[\w-]{10,}\.eyJ[\w-]{10,}\.[\w-]{10,}/g,
  },
];

/** In bits a character. Examples such as "sk-xxxxxxxxxxxxxxxxxxxx" stay below it, real secrets never do. */
const LEAST_STRENGTH = 2.8;

/** The secrets in a text, from its start; of two that overlap, the one that holds the other. */
export function findSecretShapes(text: string): SecretMatch[] {
  const found = SHAPES.flatMap((shape) =>
    Array.from(text.matchAll(shape.pattern), ({ 0: value, index }) => ({ shape, value, index })),
  );
  const matches = found
    .filter(({ value }) => strengthOf(value) >= LEAST_STRENGTH)
    .map(({ shape, value, index: start }) => ({ shape, start, end: start + value.length }))
    .toSorted((one, other) => one.start - other.start || other.end - one.end);
  return matches.filter(
    ({ end }, at) => !matches.slice(0, at).some((earlier) => earlier.end >= end),
  );
}

/** How much a character tells on average: the entropy of the characters. */
function strengthOf(value: string): number {
  const counts = new Map<string, number>();
  for (const character of value) counts.set(character, (counts.get(character) ?? 0) + 1);
  const shares = [...counts.values()].map((count) => count / value.length);
  return -shares.reduce((sum, share) => sum + share * Math.log2(share), 0);
}
