/** The pattern that only this very name matches. */
export function namePattern(name: string): string {
  return name.replaceAll(/[$()*+./?[\\\]^{|}]/g, String.raw`\$&`);
}
