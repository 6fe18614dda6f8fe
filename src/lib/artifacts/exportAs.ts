import { toast } from '@dovrane/ui';
import type { MenuItemRecord } from '@dovrane/ui/menus/record.ts';
import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import { t } from '#lib/core/translate.svelte.ts';
import {
  downloadExport,
  exportErrorKind,
  exportFormatsOf,
  ExportRefused,
  type ExportFormat,
} from './exports.ts';

const EXPORT_FORMAT_LABELS: Readonly<Record<Exclude<ExportFormat, 'dvo'>, PlainTextKey>> = {
  pptx: 'artifactPanel.formatPptx',
  scorm2004: 'artifactPanel.formatScorm',
  scorm12: 'artifactPanel.formatScorm12',
  cmi5: 'artifactPanel.formatCmi5',
  html_standalone: 'artifactPanel.formatWebPackage',
  html_single_file: 'artifactPanel.formatHtmlFile',
};

const DESCRIPTIONS: Readonly<Partial<Record<ExportFormat, PlainTextKey>>> = {
  scorm2004: 'artifactPanel.forPlatforms',
  scorm12: 'artifactPanel.forPlatforms',
  cmi5: 'artifactPanel.forPlatforms',
  html_standalone: 'artifactPanel.withoutNetwork',
  html_single_file: 'artifactPanel.withoutNetwork',
};

/** An entry for each format in which things of this kind can be taken along. */
export const exportItems = (
  kind: string,
  save: (format: ExportFormat) => void,
  translate: Translate = t,
): (MenuItemRecord & { onclick(): void })[] =>
  exportFormatsOf(kind).flatMap((format) => {
    if (format === 'dvo') return [];
    const description = DESCRIPTIONS[format];
    return {
      label: translate(EXPORT_FORMAT_LABELS[format]),
      description: description && translate(description),
      onclick: () => save(format),
    };
  });

/** Saves an artefact on the device, and says why when that fails. */
export async function exportAs(
  id: ArtifactId,
  format: ExportFormat,
  { version, before }: { version?: number | null; before?: () => Promise<void> } = {},
): Promise<void> {
  try {
    await before?.();
    await downloadExport(id, format, version);
  } catch (error) {
    console.warn('[exports]', error);
    const isTooLarge = error instanceof ExportRefused && error.status === 413;
    toast(t(isTooLarge ? 'artifactPanel.exportTooLarge' : FAILURES[exportErrorKind(error)]), 'bad');
  }
}

const FAILURES = {
  unsaved: 'artifactPanel.exportUnsaved',
  unreadable: 'artifactPanel.exportUnreadable',
  failed: 'artifactPanel.exportFailed',
} as const;
