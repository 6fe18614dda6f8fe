import type { Member, Members } from './members.ts';

/** What a model reads of the members of a kind: "question, options (list of {text, correct (true or false)})". */
export const membersInWords = (members: Members): string =>
  Object.entries(members)
    .map(([name, member]) => `${name}${kindInWords(member)}`)
    .join(', ');

function kindInWords(member: Member): string {
  switch (member.is) {
    case 'text':
      return member.among ? ` (${member.among.join(' | ')})` : '';
    case 'number':
      return ` (number, ${member.usual})`;
    case 'flag':
      return ' (true or false)';
    case 'texts':
      return ' (list of texts)';
    case 'rows':
      return ' (list of lists of texts)';
    case 'list':
      return ` (list of {${membersInWords(member.of)}})`;
    case 'record':
      return ` ({${membersInWords(member.of)}})`;
    case 'maybe':
      return kindInWords(member.of);
    case 'file':
      return ' (path)';
    case 'media':
      return ' ({mode: "asset", value: path, alt})';
  }
}
