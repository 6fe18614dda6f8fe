import { OfficePackage } from '../office/officePackage.ts';
import { attribute, childOf, isOn } from './file/names.ts';

/** Why nobody may write in a file: it forbids it, was marked as final, or is signed, which any change would break. */
export type ReadOnlyReason = 'protected' | 'final' | 'signed';

export function readOnlyReason(bytes: Uint8Array): ReadOnlyReason | null {
  const parts = new OfficePackage(bytes);
  const settings = parts.related('settings', parts.related('officeDocument'));
  const protection = childOf(parts.xml(settings ?? ''), 'documentProtection');
  const allowed = attribute(protection, 'edit') ?? 'none';
  if (isOn(attribute(protection, 'enforcement')) && allowed !== 'none') return 'protected';
  const properties = parts.xml(parts.related('custom-properties') ?? '')?.elements() ?? [];
  const isFinal = properties.some(
    (one) => one.get('name') === '_MarkAsFinal' && isOn(one.text.trim()),
  );
  if (isFinal) return 'final';
  return parts.related('origin') ? 'signed' : null;
}
