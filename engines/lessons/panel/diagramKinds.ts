import type { PanelChoice } from './panelField.ts';

interface DiagramKind extends PanelChoice {
  /** The smallest diagram of its kind: who has never written one changes its letters. */
  begin: string;
}

export const DIAGRAM_KINDS: readonly DiagramKind[] = [
  {
    value: 'flowchart',
    label: 'pnlMermaidFlowchart',
    begin: 'flowchart LR\n  A --> B\n  B --> C',
  },
  {
    value: 'sequence',
    label: 'pnlMermaidSequence',
    begin: 'sequenceDiagram\n  A->>B: 1\n  B-->>A: 2',
  },
  { value: 'class', label: 'pnlMermaidClass', begin: 'classDiagram\n  A <|-- B\n  A <|-- C' },
  {
    value: 'state',
    label: 'pnlMermaidState',
    begin: 'stateDiagram-v2\n  [*] --> A\n  A --> B\n  B --> [*]',
  },
  { value: 'er', label: 'pnlMermaidEr', begin: 'erDiagram\n  A ||--o{ B : "1"' },
  {
    value: 'journey',
    label: 'pnlMermaidJourney',
    begin: 'journey\n  section 1\n    A: 3: X\n    B: 5: X, Y',
  },
  {
    value: 'gantt',
    label: 'pnlMermaidGantt',
    begin:
      'gantt\n  dateFormat YYYY-MM-DD\n  section 1\n    A: a, 2030-01-01, 10d\n    B: after a, 5d',
  },
  { value: 'pie', label: 'pnlMermaidPie', begin: 'pie\n  "A" : 60\n  "B" : 40' },
  { value: 'mindmap', label: 'pnlMermaidMindmap', begin: 'mindmap\n  root((A))\n    B\n    C' },
  { value: 'timeline', label: 'pnlMermaidTimeline', begin: 'timeline\n  2010 : A\n  2020 : B' },
  {
    value: 'quadrant',
    label: 'pnlMermaidQuadrant',
    begin: 'quadrantChart\n  x-axis − --> +\n  y-axis − --> +\n  A: [0.3, 0.7]\n  B: [0.8, 0.4]',
  },
  { value: 'sankey', label: 'pnlMermaidSankey', begin: 'sankey-beta\nA,B,60\nA,C,40' },
  {
    value: 'gitgraph',
    label: 'pnlMermaidGit',
    begin: 'gitGraph\n  commit id: "A"\n  branch b\n  commit id: "B"\n  checkout main\n  merge b',
  },
  {
    value: 'c4',
    label: 'pnlMermaidC4',
    begin: 'C4Context\n  Person(a, "A")\n  System(b, "B")\n  Rel(a, b, "1")',
  },
];

/** The text of a diagram whose kind was chosen: what somebody has written stays. */
export function sourceOfKind(kind: string, source: string): string {
  const isOwn = source.trim() !== '' && DIAGRAM_KINDS.every(({ begin }) => begin !== source);
  return isOwn ? source : (DIAGRAM_KINDS.find(({ value }) => value === kind)?.begin ?? source);
}
