/** The next active entry of a list for an arrow key, around its ends; -1 when it is empty. */
export function cycleIndex(index: number, count: number, key: string): number {
  if (count <= 0) return -1;
  if (key === 'ArrowDown') return index >= count - 1 ? 0 : index + 1;
  return index <= 0 ? count - 1 : index - 1;
}
