/** Code in pieces between which a line may break: paths and addresses break after their separators. */
export function codeBreaks(text: string): string[] {
  return text.split(/(?<=[@/_:?=])(?=.)/);
}
