import { copyElement } from '../../office/copyElement.ts';
import type { OfficePackage } from '../../office/officePackage.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { workbookPart } from '../readWorkbook.ts';
import { builtInFormat, readCellStyles } from '../styles.ts';
import { attributeOf, withoutAttributes } from './sheetSource.ts';

/** Gives cells other number formats; all else of how they look stays. */
export function numberFormats(file: OfficePackage) {
  const part = file.related('styles', workbookPart(file).part);
  const root = part === undefined ? undefined : file.xml(part);
  const below = (name: string) => root?.elements().find(({ local }) => local === name);
  /** By the style that a cell has, and its new format. */
  const known = new Map<string, number>();

  function styleWith(style: number, numFmt: string): number {
    const key = `${style} ${numFmt}`;
    const found = known.get(key) ?? find(style, numFmt);
    known.set(key, found);
    return found;
  }

  function find(style: number, numFmt: string): number {
    const styles = below('cellXfs');
    const rows = styles?.elements() ?? [];
    const now = rows[style];
    if (!styles || !now || readCellStyles(root)[style]?.numFmt === numFmt) return style;
    const wanted = copyElement(now);
    const id = builtInFormat(numFmt) ?? ownFormat(numFmt);
    wanted.set('numFmtId', String(id));
    wanted.set('applyNumberFormat', id === 0 ? undefined : '1');
    const same = rows.findIndex((one) => lookOf(one) === lookOf(wanted));
    if (same >= 0) return same;
    styles.insert(wanted);
    styles.set('count', String(rows.length + 1));
    return rows.length;
  }

  function ownFormat(code: string): number {
    let formats = below('numFmts');
    if (!formats && root) {
      formats = new XmlElement(root.namespace, 'numFmts');
      root.insert(formats, root.elements()[0]);
    }
    const rows = formats?.elements() ?? [];
    const same = rows.find((one) => one.get('formatCode') === code);
    if (same) return Number(same.get('numFmtId'));
    const id = rows.reduce((most, one) => Math.max(most, Number(one.get('numFmtId'))), 163) + 1;
    const row = new XmlElement(root?.namespace ?? '', 'numFmt');
    row.set('numFmtId', String(id));
    row.set('formatCode', code);
    formats?.insert(row);
    formats?.set('count', String(rows.length + 1));
    return id;
  }

  /** The source of a cell with this format; an empty one, where nothing is to be seen of it. */
  return (source: string, ref: string, numFmt: string, prefix: string): string => {
    const cell = source || `<${prefix}c r="${ref}"/>`;
    const end = cell.indexOf('>') + 1;
    const tag = cell.slice(0, end);
    const before = Number(attributeOf(tag, 's') ?? 0);
    const style = styleWith(before, numFmt);
    if (style === before) return source;
    const isEmpty = tag.endsWith('/>');
    if (style === 0 && isEmpty) return '';
    const open = withoutAttributes(tag.slice(0, isEmpty ? -2 : -1).trimEnd(), 's');
    return `${open} s="${style}"${isEmpty ? '/>' : '>'}${cell.slice(end)}`;
  };
}

/** All that an element says. */
const lookOf = (element: XmlElement): string =>
  JSON.stringify([
    element.local,
    element.attributes
      .map(({ local, value }) => `${local}=${value}`)
      // Both say what goes without saying.
      .filter((one) => !one.startsWith('applyNumberFormat') && one !== 'numFmtId=0')
      .toSorted(),
    element.elements().map(lookOf),
  ]);
