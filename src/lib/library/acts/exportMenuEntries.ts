import type { MenuItemRecord } from '@dovrane/ui';
import { actCategory, convertTargets } from '#lib/artifacts/convertTargets.ts';
import { primaryDownloadOf } from '#lib/artifacts/exports.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

interface Exported {
  kind: string;
  title: string;
  /** The path of its main file. */
  primaryFile: string | null;
  /** Whether the page speaks to the service itself. */
  web: boolean;
  /** Saves the file as it is. */
  exportAs: () => void;
}

/** The ways to take an artefact along. Empty where there is nothing to take. */
export function exportMenuEntries(
  { kind, title, primaryFile, web, exportAs }: Exported,
  t: Translate,
): MenuItemRecord[] {
  // A deck leaves as a file for office programs, whatever it is stored as.
  const isDeck = primaryDownloadOf(kind) === 'pptx';
  if (!web || (primaryFile === null && !isDeck)) return [];
  const later = convertTargets(actCategory(kind, primaryFile), primaryFile).map((format) => ({
    label: t(format),
    disabled: true,
    reason: t('artifactPanel.convertSoon'),
  }));
  const fileName = isDeck ? `${title}.pptx` : primaryFile?.split('/').at(-1);
  const asIs = { label: t('artifactPanel.asIs'), description: fileName, onclick: exportAs };
  return [{ ...asIs, heading: title }, ...later];
}
