/*
 * Checks that a model packed with an extension that needs a decoder is found out from its first
 * bytes and refused in words, and that a model which gets past this makes the viewer ask no other
 * host. `needsDecoder` is tested alone with made-up answers, then the stage is rendered. `fetch`
 * is replaced in each test and put back after it.
 */
import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ModelStage from './ModelStage.svelte';
import { needsDecoder } from './needsDecoder.ts';

const labels = {
  download: 'Download',
  loadFailed: 'It could not be opened',
  unsupportedCompression: 'It is compressed',
};

afterEach(() => vi.restoreAllMocks());

/** A binary model whose description is the given text. */
function binary(description: string, magic = 'glTF'): Uint8Array<ArrayBuffer> {
  // Encoded first, because the header states the length in bytes and not in characters.
  const text = new TextEncoder().encode(description);
  const file = new Uint8Array(20 + text.length);
  // 4 + 8 + 4 + 4 bytes make the 20 before the text; the four dashes hold the place of the length.
  file.set(new TextEncoder().encode(`${magic}________----JSON`));
  new DataView(file.buffer).setUint32(12, text.length, true);
  file.set(text, 20);
  return file;
}

const draco = binary('{"extensionsRequired":["KHR_draco_mesh_compression"]}');

// The answers are functions, so that the rejected promise arises only inside `fetch`.
// `chair.GLB?v=2` shows that neither the case of the ending nor a query matters.
test.each([
  { model: '/a/chair.GLB?v=2', answer: () => new Response(draco), needs: true },
  { model: '/chair.glb', answer: () => new Response(binary('{}')), needs: false },
  { model: '/chair.glb', answer: () => new Response(draco, { status: 416 }), needs: false },
  { model: '/chair.glb', answer: () => Promise.reject(new TypeError('offline')), needs: false },
  { model: '/chair.glb', answer: () => new Response('glTF'), needs: false },
  { model: '/chair.gltf', answer: () => new Response(draco), needs: false },
])('$model needs a decoder: $needs', async ({ model, answer, needs }) => {
  const fetched = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => answer());
  expect(await needsDecoder(model, new AbortController().signal)).toBe(needs);
  // A `.gltf` address is settled by its ending, without a request.
  expect(fetched).toHaveBeenCalledTimes(model.endsWith('.gltf') ? 0 : 1);
});

test('a compressed model is refused in words', async () => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(draco));
  await render(ModelStage, { src: '/chair.glb', name: 'chair.glb', labels });
  await expect.element(page.getByText('It is compressed')).toBeVisible();
});

test('a model that slips through the check asks no foreign host for a decoder', async () => {
  const model = {
    asset: { version: '2.0' },
    extensionsUsed: ['KHR_draco_mesh_compression'],
    extensionsRequired: ['KHR_draco_mesh_compression'],
    scenes: [{ nodes: [0] }],
    nodes: [{ mesh: 0 }],
    meshes: [
      {
        primitives: [
          {
            attributes: { POSITION: 0 },
            extensions: {
              KHR_draco_mesh_compression: { bufferView: 0, attributes: { POSITION: 0 } },
            },
          },
        ],
      },
    ],
    accessors: [{ componentType: 5126, count: 3, type: 'VEC3', min: [0, 0, 0], max: [1, 1, 1] }],
    bufferViews: [{ buffer: 0, byteLength: 3 }],
    buffers: [{ byteLength: 3, uri: 'data:application/octet-stream;base64,AAAA' }],
  };
  // This data URL does not end in `.glb`, so `needsDecoder` lets it pass.
  const src = `data:model/gltf+json,${encodeURIComponent(JSON.stringify(model))}`;
  const asked: string[] = [];
  // Taken before the spy is set, or the call below would end in the spy again.
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const url = new URL(input instanceof Request ? input.url : input, location.href);
    if (url.protocol === 'data:') return fetch(input, init);
    asked.push(url.origin);
    return new Promise(() => {});
  });

  await render(ModelStage, { src, name: 'chair.gltf', labels });
  // The requests come only once the viewer has been loaded, hence the long wait.
  await vi.waitFor(() => expect(asked).not.toEqual([]), 20_000);
  // `loadModelViewer` sets the place of the decoder to a path on the page's own host.
  expect(new Set(asked)).toEqual(new Set([location.origin]));
});
