/** The colour space of screens (IEC 61966-2.1) as an ICC profile, which archive files bring along. */
export function srgbProfile(): Uint8Array<ArrayBuffer> {
  const white = [0.9642, 1, 0.8249];
  const curve = tag('para', [
    u32(3 << 16),
    ...[2.4, 1 / 1.055, 0.055 / 1.055, 1 / 12.92, 0.04045].map(fixed),
  ]);
  const tags: [name: string, data: Uint8Array][] = [
    ['desc', words('sRGB IEC61966-2.1')],
    ['cprt', words('Public domain')],
    ['wtpt', tag('XYZ ', white.map(fixed))],
    [
      'chad',
      tag(
        'sf32',
        [1.04788, 0.02292, -0.05022, 0.02959, 0.99048, -0.01707, -0.00925, 0.01508, 0.75168].map(
          fixed,
        ),
      ),
    ],
    ['rXYZ', tag('XYZ ', [0.43607, 0.22249, 0.01392].map(fixed))],
    ['gXYZ', tag('XYZ ', [0.38515, 0.71687, 0.09708].map(fixed))],
    ['bXYZ', tag('XYZ ', [0.14307, 0.06061, 0.7141].map(fixed))],
    ['rTRC', curve],
    ['gTRC', curve],
    ['bTRC', curve],
  ];
  const places = new Map<Uint8Array, number>();
  let end = 128 + 4 + 12 * tags.length;
  for (const [, data] of tags) {
    if (places.has(data)) continue;
    places.set(data, end);
    end += Math.ceil(data.length / 4) * 4;
  }
  const profile = new Uint8Array(end);
  const put = (at: number, ...parts: Uint8Array[]) => {
    let place = at;
    for (const part of parts) {
      profile.set(part, place);
      place += part.length;
    }
  };
  put(0, u32(end), u32(0), u32(0x04200000), text('mntrRGB XYZ '));
  // The first of January 2000.
  put(24, new Uint8Array([0x07, 0xd0, 0, 1, 0, 1, 0, 0, 0, 0, 0, 0]), text('acsp'));
  put(68, ...white.map(fixed));
  put(128, u32(tags.length));
  for (const [at, [name, data]] of tags.entries()) {
    const place = places.get(data) ?? 0;
    put(132 + 12 * at, text(name), u32(place), u32(data.length));
    put(place, data);
  }
  return profile;
}

const text = (letters: string) => new TextEncoder().encode(letters);

function u32(value: number): Uint8Array {
  const bytes = new Uint8Array(4);
  new DataView(bytes.buffer).setUint32(0, value);
  return bytes;
}

const fixed = (value: number) => u32(Math.round(value * 65_536) >>> 0);

function tag(type: string, parts: readonly Uint8Array[]): Uint8Array {
  const all = [text(type), u32(0), ...parts];
  const bytes = new Uint8Array(all.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of all) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}

/** In English, as 16-bit letters. */
function words(letters: string): Uint8Array {
  const units = new Uint8Array([...letters].flatMap((letter) => [0, letter.charCodeAt(0)]));
  return tag('mluc', [u32(1), u32(12), text('enUS'), u32(units.length), u32(28), units]);
}
