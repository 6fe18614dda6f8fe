import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SlideContext } from '../context.ts';
import { partOf } from '../names.ts';

type Form = Intl.DateTimeFormatOptions;

const DAY: Form = { day: 'numeric', month: 'numeric', year: 'numeric' };
const TIME: Form = { hour: 'numeric', minute: '2-digit' };
const SECONDS: Form = { ...TIME, second: '2-digit' };

/** Each number is a form of the date, the time or both. */
const FORMS: Readonly<Record<string, Form>> = {
  datetime2: { ...DAY, month: 'long', weekday: 'long' },
  datetime3: { ...DAY, month: 'long' },
  datetime4: { ...DAY, month: 'long' },
  datetime5: { ...DAY, month: 'short', year: '2-digit' },
  datetime6: { month: 'long', year: '2-digit' },
  datetime7: { month: 'short', year: '2-digit' },
  datetime8: { ...DAY, ...TIME },
  datetime9: { ...DAY, ...SECONDS },
  datetime10: { ...TIME, hour12: false },
  datetime11: { ...SECONDS, hour12: false },
  datetime12: { ...TIME, hour12: true },
  datetime13: { ...SECONDS, hour12: true },
};

/** What a field says now; what the file remembers of it where nobody can know better. */
export function fieldText(field: XmlElement, context: SlideContext): string {
  const type = field.get('type') ?? '';
  if (type === 'slidenum') return String(context.slideNumber);
  if (!type.startsWith('datetime')) return partOf(field, 't')?.text ?? '';
  const language = partOf(field, 'rPr')?.get('lang') ?? '';
  return new Date().toLocaleString(known(language), FORMS[type] ?? DAY);
}

/** Files name languages that no platform has heard of. */
function known(language: string): string {
  try {
    return Intl.getCanonicalLocales(language)[0] ?? 'en';
  } catch {
    return 'en';
  }
}
