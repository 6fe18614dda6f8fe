import { idsOf, type EffectSource } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

/**
 * What a slide says to those who do not see it, line by line, without what has not come yet, and without the shapes that
 * rules have `taken` away.
 */
export function slideWords(
  scene: SlideScene | null,
  effects: EffectSource,
  taken: readonly number[] = [],
): string[] {
  const hidden = new Set([...(scene?.hidden_ids ?? []), ...taken]);
  /** The nearest name that has steps decides. */
  const isGone = (names: (number | string)[]) =>
    names.map((name) => effects(name)).find(Boolean)?.op === 0;
  return (scene?.shapes ?? []).flatMap((shape) => {
    const ids = idsOf(shape);
    if (ids.some((id) => hidden.has(id)) || isGone(ids)) return [];
    const lines = (shape.paras ?? []).map((runs, para) =>
      isGone([`${shape.id}:${para}`]) ? '' : runs.map(({ t }) => t.replaceAll('\v', ' ')).join(''),
    );
    return [descriptionOf(shape), ...lines].map((line) => line.trim()).filter(Boolean);
  });
}

function descriptionOf({ alt, chart, unsupported }: SceneShape): string {
  if (alt) return alt;
  if (!chart) return unsupported ?? '';
  const { title, cats, series } = chart;
  const rows = series.map(({ name, vals }) => {
    const values = vals.map((value, at) => [cats[at], value].filter((one) => one !== undefined));
    return `${name}: ${values.map((pair) => pair.join(' ')).join(', ')}`;
  });
  return [title, ...rows].filter(Boolean).join('. ');
}
