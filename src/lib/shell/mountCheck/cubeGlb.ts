// A plain cube as a file of its own, to show that models can be shown.

const CORNERS = [
  [-1, -1, -1],
  [1, -1, -1],
  [1, 1, -1],
  [-1, 1, -1],
  [-1, -1, 1],
  [1, -1, 1],
  [1, 1, 1],
  [-1, 1, 1],
].flat();
const TRIANGLES = [
  [0, 1, 2, 0, 2, 3],
  [4, 6, 5, 4, 7, 6],
  [0, 4, 5, 0, 5, 1],
  [3, 2, 6, 3, 6, 7],
  [0, 3, 7, 0, 7, 4],
  [1, 5, 6, 1, 6, 2],
].flat();
const [FLOAT, SHORT] = [5126, 5123];
const [CORNER_BYTES, TRIANGLE_BYTES] = [4 * CORNERS.length, 2 * TRIANGLES.length];

const MODEL = {
  asset: { version: '2.0', generator: 'dovrane-cube-glb' },
  scene: 0,
  scenes: [{ nodes: [0] }],
  nodes: [{ mesh: 0 }],
  meshes: [{ primitives: [{ attributes: { POSITION: 0 }, indices: 1, material: 0 }] }],
  materials: [
    {
      pbrMetallicRoughness: {
        baseColorFactor: [0.6, 0.6, 0.65, 1],
        metallicFactor: 0,
        roughnessFactor: 0.9,
      },
    },
  ],
  accessors: [
    {
      bufferView: 0,
      componentType: FLOAT,
      count: 8,
      type: 'VEC3',
      min: [-1, -1, -1],
      max: [1, 1, 1],
    },
    { bufferView: 1, componentType: SHORT, count: TRIANGLES.length, type: 'SCALAR' },
  ],
  bufferViews: [
    { buffer: 0, byteOffset: 0, byteLength: CORNER_BYTES, target: 34962 },
    { buffer: 0, byteOffset: CORNER_BYTES, byteLength: TRIANGLE_BYTES, target: 34963 },
  ],
  buffers: [{ byteLength: CORNER_BYTES + TRIANGLE_BYTES }],
};

export function buildCubeGlb(): Uint8Array<ArrayBuffer> {
  const json = new TextEncoder().encode(JSON.stringify(MODEL));
  const jsonLength = upToFour(json.length);
  const bufferLength = upToFour(CORNER_BYTES + TRIANGLE_BYTES);
  const file = new Uint8Array(20 + jsonLength + 8 + bufferLength);
  const view = new DataView(file.buffer);
  const head = (at: number, ...numbers: number[]) =>
    numbers.forEach((number, place) => view.setUint32(at + 4 * place, number, true));
  // "glTF", "JSON" and "BIN".
  head(0, 0x46546c67, 2, file.length, jsonLength, 0x4e4f534a);
  file.fill(0x20, 20, 20 + jsonLength).set(json, 20);
  head(20 + jsonLength, bufferLength, 0x004e4942);
  const start = 28 + jsonLength;
  CORNERS.forEach((value, at) => view.setFloat32(start + 4 * at, value, true));
  TRIANGLES.forEach((value, at) => view.setUint16(start + CORNER_BYTES + 2 * at, value, true));
  return file;
}

const upToFour = (length: number) => Math.ceil(length / 4) * 4;

export const cubeGlbDataUrl = `data:model/gltf-binary;base64,${btoa(String.fromCharCode(...buildCubeGlb()))}`;
