const [I32, F32] = [0x7f, 0x7d];

/**
 * A function that compiled code can call: three numbers of its own, then as many lengths as said, then one more
 * of its own. Tables of functions take only those that compiled code exports, so this one is sent through,
 * imported as "e.f".
 */
export function callable(lengths: number, call: (...numbers: number[]) => void): unknown {
  const parameters = [I32, I32, I32, ...Array<number>(lengths).fill(F32), I32];
  const type = [1, 0x60, parameters.length, ...parameters, 0];
  const head = [0, 0x61, 0x73, 0x6d, 1, 0, 0, 0];
  const imported = [2, 7, 1, 1, 0x65, 1, 0x66, 0, 0];
  const exported = [7, 5, 1, 1, 0x66, 0, 0];
  const code = Uint8Array.from([head, [1, type.length], type, imported, exported].flat());
  const instance = new WebAssembly.Instance(new WebAssembly.Module(code), { e: { f: call } });
  return instance.exports['f'];
}
