import { HIDDEN_MARKER_PREFIX } from '#lib/bridge/runEvents/visibleText.ts';
import {
  referencesBlock,
  resolveSlideReference,
  slideName,
  slideReferencesIn,
  type SlideSummary,
} from './slideReferences.ts';

/** What of the open deck the person works on. */
export type WorkshopScope = 'deck' | 'slide' | 'selection';

/** Where a person stands in the deck that is open beside the conversation. */
export interface WorkshopView {
  scope: WorkshopScope;
  slides: readonly SlideSummary[];
  activeSlideIndex: number | null;
  selectedObjectId: string | null;
}

/** Tells the agent what a turn is about, beside the person's words; empty when that is the whole deck. */
export function buildWorkshopAmbient(view: WorkshopView, message: string): string {
  const deck = { slides: view.slides, selectedSlideIndex: view.activeSlideIndex };
  const references = slideReferencesIn(message).map((one) => resolveSlideReference(one, deck));
  const parts = [workshopScopeText(view), referencesBlock(references)].filter(
    (part) => part !== '',
  );
  if (parts.length === 0) return '';
  return `${HIDDEN_MARKER_PREFIX}WORKSHOP -->
<system-reminder>
Workshop context for this turn — ambient runtime state, not a fresh user request.

${parts.join('\n\n')}
</system-reminder>
`;
}

export function workshopScopeText({
  scope,
  slides,
  activeSlideIndex,
  selectedObjectId,
}: WorkshopView): string {
  if (scope === 'deck') return '';
  const slide = activeSlideIndex === null ? undefined : slides[activeSlideIndex];
  const heading = `Scope: ${scope.toUpperCase()}`;
  if (!slide || activeSlideIndex === null) {
    return `${heading} (no active slide identified — fall back to whole-deck behaviour).`;
  }
  const place = `${slide.id} (position ${activeSlideIndex + 1}, ${slideName(slide, 'untitled')})`;
  const others = '- do NOT modify other slides without explicit user request.';
  if (scope === 'slide') {
    return [heading, `- focus on this slide ONLY: ${place}.`, others].join('\n');
  }
  const object = selectedObjectId
    ? objectLines(selectedObjectId, slide.id)
    : ['- no specific object selected — operate on the slide as a whole.'];
  return [heading, `- focus on this slide: ${place}.`, ...object, others].join('\n');
}

function objectLines(objectId: string, slideId: string): string[] {
  return [
    `- focus on this OBJECT id specifically: ${objectId}.`,
    `- BEFORE WRITING — IF you don't already know this object's \`type\` and writable props from an earlier tool_result in THIS conversation, call \`slide_inspect({ slideId: "${slideId}" })\` ONCE to learn them. Otherwise DO NOT re-inspect — the result won't change and you'll loop. Inspecting after a successful set just to "verify" is forbidden; the set tool already returned the diff.`,
    '- Writes target THIS object id, via the typed object-id tools:',
    '    • `slide_set_object_geometry` — position / size / rotation / zIndex',
    '    • `slide_set_object_animation` — typed animation block',
    "    • typed pointer-set (`slide_set_text` / `slide_set_number` / `slide_set_boolean` / `slide_set_text_list`) on the EXACT pointer from this object's `slots` map (returned by `slide_inspect`). The slots map names every writable field of this object (primaryText, primaryColor, textColor, shadow, …) and gives you the pointer to copy verbatim — no prop-name guessing.",
    '- FORBIDDEN under selection: slide-level tools (`slide_set_background`, slide `/transition` / `/duration` / `/data/...`) AND writes targeting OTHER object ids. The ONLY exception: the user\'s prose explicitly says "slide" / "diapo" / "la slide entière" / "fond de la slide" — then slide-level tools become allowed.',
    '- STOP CONDITION: once the requested mutation has been applied (tool_result status="ok" or "no-op"), emit FINAL. Do NOT inspect again, do NOT retry — the set tool\'s response IS the proof of completion.',
  ];
}
