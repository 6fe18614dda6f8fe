import { THEMES } from '@dovrane/engines/themes/themes.ts';
import * as v from 'valibot';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { letFollow } from '../../area/letFollow.ts';
import { tool, type ActingCall, type ToolResult } from '../../area/tool.ts';
import { beginDocument } from '../../artifacts/writtenByRun.ts';
import { CANVAS, storeLaidOut } from './laidOutFile.ts';
import { laySlide, PAUSE_MS, STOPPED } from './laySlide.ts';
import { pageOf } from './tellSlide.ts';

const record = v.record(v.string(), v.unknown());
const count = v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(60));

const beginArgs = v.object({
  title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
  slides: v.pipe(count, v.description('How many')),
  look: v.optional(v.union([v.string(), record]), 'corporate'),
  palette: v.optional(v.string()),
});

/** How agents lay out presentations themselves. A model reads in the skill what can stand on slides. */
export const laidOutTools = {
  design_presentation: tool({
    does: 'Begins a presentation that you lay out yourself, with films, cards and questions. Read the skill “Designed slides” first.',
    args: beginArgs,
    changes: 'files',
    act: (call, args) => beginSlides(call, args),
  }),

  design_slide: tool({
    does: 'Lays out the next slide of it, or one anew.',
    args: v.object({
      artifact: v.string(),
      number: v.pipe(count, v.description('From 1')),
      slide: v.pipe(record, v.description('{title, background, objects, notes}')),
    }),
    changes: 'files',
    act: (call, { artifact, number, slide }) => laySlide(call, { id: artifact, number, slide }),
  }),
};

async function beginSlides(
  call: ActingCall,
  { title, slides: slideCount, look, palette }: v.InferOutput<typeof beginArgs>,
): Promise<ToolResult> {
  if (typeof look === 'string' && !Object.hasOwn(THEMES, look)) {
    const names = Object.keys(THEMES).join(', ');
    return { ok: false, output: `There is no look “${look}”. There are: ${names}.` };
  }
  await letFollow(call, PAUSE_MS);
  const artifact = beginDocument(call, {
    title,
    kind: 'dvp',
    extension: 'json',
    mainFile: COMPOSITION_FILE,
    files: () => [
      storeLaidOut(call.service, {
        meta: { title, slideCount },
        visual_style: look,
        ...(palette !== undefined && { palette_id: palette }),
        canvas: { width: CANVAS.w, height: CANVAS.h },
        slides: [],
      }),
    ],
  });
  if (!artifact) return { ok: false, output: STOPPED };
  return {
    ok: true,
    output: `The presentation ${artifact.id} has begun. Lay out its slides 1 to ${slideCount} by design_slide, one call a slide.`,
    // Small screens show nothing beside the conversation by themselves: there people open it.
    made: { artifactId: artifact.id, kind: 'deck', title },
    // Whoever looks on sees that something comes.
    store: () => [pageOf(call, artifact, slideCount, { preview: { kind: 'page' } })],
  };
}
