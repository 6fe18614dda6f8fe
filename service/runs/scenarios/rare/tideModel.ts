/** What the agent of `writtenFiles` writes. */

export const PLAN = `---
title: A model of the tides
source: notes
---

# A model of the tides

The moon pulls at the sea, and the sea answers with **two** high tides a day.

![How high the water stands over a day](curve.svg)

| What | Where | Done |
| --- | --- | :---: |
| The model | \`model.py\` | no |
| The chart | \`chart.ts\` | no |

## Steps

- [ ] Write the model
- [ ] Draw the chart
- [ ] Keep the readings
`;

export const CURVE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 80">
  <path d="M0 40 Q30 -20 60 40 T120 40 T180 40 T240 40" fill="none" stroke="#4a86a8" stroke-width="3"/>
</svg>
`;

export const MODEL = `"""How high the water stands."""

from math import cos, pi

# From one high tide to the next, in hours.
PERIOD = 12.42


def height(hour: float, range_m: float = 4.0) -> float:
    """The height above low water, in metres."""
    return range_m / 2 * (1 + cos(2 * pi * hour / PERIOD))
`;

export const MODEL_GOES_ON = `

def high_tides(hours: int = 24) -> list[float]:
    """When the water stands highest."""
    return [n * PERIOD for n in range(int(hours / PERIOD) + 1)]
`;

export const CHART = `interface Reading {
  hour: number;
  metres: number;
}

/** One bar an hour, as wide as the water is high. */
export function draw(readings: readonly Reading[]): string {
  return readings.map(({ hour, metres }) => \`\${hour}h \${'▇'.repeat(metres * 4)}\`).join('\\n');
}
`;

export const READINGS = `CREATE TABLE readings (
  taken_at TEXT PRIMARY KEY,
  metres REAL NOT NULL CHECK (metres >= 0)
);

-- The highest water of each day.
SELECT date(taken_at) AS day, max(metres) AS highest FROM readings GROUP BY day;
`;
