import type { FormField } from './form.ts';

/** What a person chose or wrote in a field of a form, in words; empty when they left it to the agent. */
export function fieldText(field: FormField, value: unknown): string {
  const options = 'options' in field ? field.options : 'palettes' in field ? field.palettes : [];
  const labelOf = (id: unknown) => options.find((option) => option.id === id)?.label ?? String(id);
  if (value === undefined || value === null) return '';
  if (typeof value === 'boolean') return value ? '✓' : '–';
  if (Array.isArray(value)) return value.map(entryText).join(', ');
  if (typeof value !== 'object') return labelOf(value);
  const { selected, other }: { selected?: unknown; other?: unknown } = value;
  const picked = Array.isArray(selected) ? selected : selected ? [selected] : [];
  return [...picked.map(labelOf), ...(typeof other === 'string' ? [other] : [])].join(', ');
}

/** The text of an item, or the title of a slide. */
function entryText(entry: unknown): string {
  const { text, title }: { text?: unknown; title?: unknown } =
    typeof entry === 'object' && entry !== null ? entry : {};
  return String(text ?? title ?? '');
}
