import type { MenuItemRecord } from '@dovrane/ui';
import { actCategory, convertTargets } from '#lib/artifacts/convertTargets.ts';
import { exportItems } from '#lib/artifacts/exportAs.ts';
import type { ExportFormat } from '#lib/artifacts/exports.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

interface Exported {
  kind: string;
  title: string;
  /** The path of its main file. */
  primaryFile: string | null;
  /** Whether the page speaks to the service itself. */
  web: boolean;
  /** Saves it in a format, or the file as it is. */
  exportAs: (format: ExportFormat | null) => void;
}

/** The ways to take an artefact along. Empty where there is nothing to take. */
export function exportMenuEntries(
  { kind, title, primaryFile, web, exportAs }: Exported,
  t: Translate,
): MenuItemRecord[] {
  if (!web) return [];
  const later = convertTargets(actCategory(kind, primaryFile), primaryFile).map((format) => ({
    label: t(format),
    disabled: true,
    reason: t('artifactPanel.convertSoon'),
  }));
  const asIs = {
    label: t('artifactPanel.asIs'),
    description: primaryFile?.split('/').at(-1),
    onclick: () => exportAs(null),
  };
  const formats = exportItems(kind, exportAs, t);
  const [first, ...others] = formats.length > 0 || primaryFile === null ? formats : [asIs];
  return first ? [{ ...first, heading: title }, ...others, ...later] : [];
}
