import { sourceElementAt } from '@dovrane/engines/pages/locators.ts';
import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { locatorFromSource } from '@dovrane/engines/pages/sourceAnchors.ts';
import type { ActingCall } from '../../area/tool.ts';
import { anchorOf } from '../../collab/agentComments.ts';
import type { Plan } from './writeAlong.ts';

/** Gives the element at which a comment points another look; undefined when it is gone. */
export function changeElement(
  { service }: ActingCall,
  artifactId: string,
  page: PageDoc,
  comment: string,
  style: Readonly<Record<string, string>>,
): { path: string; plan: Plan } | undefined {
  const anchor = anchorOf(service, artifactId, comment);
  if (anchor?.type !== 'page') return undefined;
  const { source, elements } = anchor;
  const path = source?.file ?? elements[0]?.file ?? anchor.path;
  const locator = source ? locatorFromSource(page, source) : elements[0]?.locator;
  if (!locator || !sourceElementAt(page.text(path) ?? '', locator)) return undefined;
  return {
    path,
    plan(text) {
      const element = text === null ? undefined : sourceElementAt(text, locator);
      if (text === null || !element) return undefined;
      const { start, end } = element;
      return text.slice(0, start) + withStyle(text.slice(start, end), style) + text.slice(end);
    },
  };
}

const STYLE = /(\sstyle\s*=\s*)(?:"([^"]*)"|'([^']*)')/i;

function withStyle(tag: string, style: Readonly<Record<string, string>>): string {
  const [, , double, single] = STYLE.exec(tag) ?? [];
  const names = new Set(Object.keys(style));
  const kept = (double ?? single ?? '')
    .split(';')
    .filter((one) => one.trim() && !names.has(one.split(':')[0]?.trim() ?? ''));
  const all = [...kept, ...Object.entries(style).map(([name, value]) => `${name}: ${value}`)];
  const written = all
    .map((one) => one.trim())
    .join('; ')
    .replaceAll('"', "'");
  if (STYLE.test(tag)) return tag.replace(STYLE, (_, before: string) => `${before}"${written}"`);
  return tag.replace(/\s*\/?>$/, (end) => ` style="${written}"${end}`);
}
