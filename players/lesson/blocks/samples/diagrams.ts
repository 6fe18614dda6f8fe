/** A diagram of each kind that lessons are offered. */
export const DIAGRAMS: Readonly<Record<string, string>> = {
  flowchart: `flowchart LR
  rain[Rain] --> spring(Spring) --> river{Does it meet a lake?}
  river -->|yes| lake[(Lake)] --> sea
  river -->|no| sea([Sea])`,
  sequence: `sequenceDiagram
  participant Keeper
  participant Dam
  Keeper->>Dam: Open the gate
  Dam-->>Keeper: It is open
  Note over Dam: The water rises below`,
  class: `classDiagram
  Water <|-- River
  Water <|-- Lake
  River : +length
  River : +flow()
  Lake : +depth`,
  state: `stateDiagram-v2
  [*] --> Ice
  Ice --> Water: warmer
  Water --> Ice: colder
  Water --> Vapour: hot
  Vapour --> [*]`,
  er: `erDiagram
  RIVER ||--o{ BRIDGE : "is crossed by"
  RIVER {
    string name
    int length
  }`,
  journey: `journey
  title A day on the river
  section Morning
    Pack the boat: 3: Ada, Ben
    Cast off: 5: Ada
  section Evening
    Put up the tent: 2: Ben`,
  gantt: `gantt
  title A new bridge
  dateFormat YYYY-MM-DD
  axisFormat %d.%m.
  tickInterval 2week
  section Banks
    Piers: a, 2026-03-01, 30d
  section Span
    Deck: after a, 20d`,
  pie: `pie title Where the water goes
  "Fields" : 62
  "Towns" : 21
  "Power" : 17`,
  mindmap: `mindmap
  root((River))
    Source
      Spring
      Glacier
    Mouth
      Delta`,
  timeline: `timeline
  title The Loire
  1843 : A dam
  1910 : A flood
  2020 : A dry summer`,
  quadrant: `quadrantChart
  title Boats
  x-axis Slow --> Fast
  y-axis Cheap --> Dear
  Raft: [0.2, 0.15]
  Canoe: [0.55, 0.4]
  Yacht: [0.8, 0.9]`,
  sankey: `sankey-beta
Rain,River,70
Spring,River,30
River,Sea,85
River,Fields,15`,
  gitgraph: `gitGraph
  commit id: "spring"
  branch canal
  commit id: "lock"
  checkout main
  merge canal
  commit id: "sea"`,
  c4: `C4Context
  title Water for a town
  Person(p, "Citizen")
  System(w, "Water works")
  System_Ext(r, "River")
  Rel(p, w, "drinks from")
  Rel(w, r, "takes from")`,
};
