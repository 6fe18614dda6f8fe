import { jsonIn } from '#lib/core/jsonIn.ts';
import { pinIsSuspended } from '#lib/memory/channels.ts';
import { iso } from '../../common/clock.ts';
import type { Memory } from '../memories.ts';

/** A memory as it stands in a file: members between two lines of "---", then what it says. */
export interface FiledMemory {
  members: Readonly<Record<string, string>>;
  body: string;
}

interface Project {
  id: string;
  name: string;
}

export function writeMemoryText(memory: Memory, project: Project | undefined): string {
  const { name, description, type, decayPolicy, origin, createdAt, updatedAt, body } = memory;
  const members = {
    name,
    description: JSON.stringify(description),
    type,
    freshness: decayPolicy,
    // A suspended pin counts as none.
    pinned: memory.pinned && !pinIsSuspended(memory),
    origin,
    created: iso(createdAt),
    updated: iso(updatedAt),
    ...(project && { project: JSON.stringify(project.name), 'project-id': project.id }),
  };
  const lines = Object.entries(members).map(([member, value]) => `${member}: ${value}`);
  return `---\n${lines.join('\n')}\n---\n\n${tidy(body)}\n`;
}

const FRONT = /^---\n([^]*?)\n---\n/;

export function readMemoryText(text: string): FiledMemory {
  const [front = '', lines = ''] = FRONT.exec(text) ?? [];
  const members = lines.split('\n').flatMap((line) => {
    const [, member = '', value = ''] = /^([\w-]+):\s*(.*?)\s*$/.exec(line) ?? [];
    const read = value.startsWith('"') ? jsonIn(value) : value;
    return member ? [[member, typeof read === 'string' ? read : value]] : [];
  });
  return { members: Object.fromEntries(members), body: tidy(text.slice(front.length)) };
}

/** Space around a text is lost on the way through an editor, and means nothing. */
export const tidy = (text: string): string =>
  text.replaceAll('\r\n', '\n').replace(/^\n+/, '').trimEnd();

/** The line with which a memory begins in a file of several. */
const HEADING = /^# ([a-z0-9][a-z0-9-]*)$/gm;
/** The same within what a memory says gets a sign more, which Markdown does not show. */
const LIKE_HEADING = /^(\\*)(# [a-z0-9][a-z0-9-]*)$/gm;
const MARKED = /^\\(\\*# [a-z0-9][a-z0-9-]*)$/gm;

export function writeSections(memories: readonly { name: string; text: string }[]): string {
  return memories
    .map(({ name, text }) => `# ${name}\n\n${text.replace(LIKE_HEADING, String.raw`\$1$2`)}`)
    .join('\n');
}

/** The memories of a file, which holds one or several. */
export function readMemoryFile(file: string): FiledMemory[] {
  const text = tidy(file.replace(/^\uFEFF/, ''));
  if (text === '') return [];
  const headings = text.startsWith('---') ? [] : [...text.matchAll(HEADING)];
  if (headings.length === 0) return [readMemoryText(text)];
  return headings.map(({ 0: heading, 1: name = '', index }, at) => {
    const section = text.slice(index + heading.length, headings[at + 1]?.index);
    const { members, body } = readMemoryText(tidy(section).replace(MARKED, '$1'));
    return { members: { ...members, name }, body };
  });
}
