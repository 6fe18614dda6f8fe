/** Mixed in an order that follows from the seed alone. */
export function shuffled<Item>(items: readonly Item[], seed: string): Item[] {
  const random = randomFrom(seed);
  const mixed = [...items];
  for (let left = mixed.length; left > 1; left -= 1) {
    const [taken] = mixed.splice(Math.floor(random() * left), 1);
    if (taken !== undefined) mixed.push(taken);
  }
  return mixed;
}

/** Numbers from 0 up to 1, the same ones for the same seed. */
function randomFrom(seed: string): () => number {
  let state = 0x81_1c_9d_c5;
  for (const letter of seed) state = Math.imul(state ^ (letter.codePointAt(0) ?? 0), 0x01_00_01_93);
  return () => {
    state = (state + 0x6d_2b_79_f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
