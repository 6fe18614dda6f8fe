import type { XmlElement } from '../../office/xmlNodes.ts';
import { MC } from '../../office/names.ts';

const WORD = 'http://schemas.microsoft.com/office/word';
const READ = new Set([
  `${WORD}/2010/wordprocessingShape`,
  `${WORD}/2010/wordprocessingGroup`,
  `${WORD}/2010/wordprocessingCanvas`,
  `${WORD}/2010/wordprocessingDrawing`,
  `${WORD}/2010/wordml`,
  `${WORD}/2012/wordml`,
  'http://schemas.microsoft.com/office/drawing/2010/main',
]);

/** Files say some things twice, for newer and for older programs. What stands in the form that we read best. */
export function chosenBranch(alternatives: XmlElement): readonly XmlElement[] {
  const branches = alternatives.elements();
  const newer = branches.find(
    (branch) =>
      branch.is(MC, 'Choice') &&
      (branch.get('Requires') ?? '')
        .trim()
        .split(/\s+/)
        .every((prefix) => READ.has(branch.origin?.inside.get(prefix) ?? '')),
  );
  return (newer ?? branches.find((branch) => branch.is(MC, 'Fallback')))?.elements() ?? [];
}
