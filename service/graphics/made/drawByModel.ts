import { refuse, type Refusal } from '../../common/refusal.ts';
import { loadSharp } from '../../common/sharp.ts';
import type { ModelServer } from '../../model/modelServer.ts';
import type { MadePicture } from '../pictureServer.ts';

/** Of a drawing, in letters. */
const LONGEST = 500_000;
const DRAWING_SECONDS = 20;

const NO_DRAWING = refuse(502, 'The language model has drawn nothing that can be shown.', {
  reason: 'no_drawing',
});

/** A language model writes the picture as SVG, which is drawn here. It opens no files and no addresses. */
export async function drawByModel(
  model: ModelServer,
  prompt: string,
  { width, height }: { width: number; height: number },
  stopped: AbortSignal,
): Promise<MadePicture> {
  const system = `You illustrate. Answer with one SVG document and nothing else: <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">. Cover the whole ground first, then draw what the person describes, large and easy to recognise, with shapes, gradients and a few colours that go together. No scripts, no links, no pictures, and no letters unless they are asked for.`;
  let said = '';
  const outcome = await model.ask(
    {
      tier: 'flash',
      effort: 'medium',
      messages: [
        { role: 'system', content: system },
        { role: 'user', content: prompt },
      ],
      tools: [],
    },
    (coming) => {
      if (coming.kind === 'text' && said.length <= LONGEST) said += coming.words;
    },
    stopped,
  );
  if (!outcome.ok) {
    return refuse(502, 'The language model does not answer.', { reason: 'picture_server_away' });
  }
  const [svg] = /<svg[\s>][^]*<\/svg>/.exec(said) ?? [];
  return svg === undefined || said.length > LONGEST ? NO_DRAWING : draw(svg, width, height);
}

async function draw(svg: string, width: number, height: number): Promise<MadePicture | Refusal> {
  const sharp = await loadSharp();
  try {
    const bytes = await sharp(Buffer.from(svg))
      .resize({ width, height, fit: 'cover' })
      .timeout({ seconds: DRAWING_SECONDS })
      .png()
      .toBuffer();
    const { channels } = await sharp(bytes).stats();
    return channels.some(({ min, max }) => min < max) ? { ok: true, bytes } : NO_DRAWING;
  } catch {
    // It is no SVG, or one that grows without bound.
    return NO_DRAWING;
  }
}
