/** What blocks of presentations and their editor draw, by the names of Font Awesome 6; `tables/blocks.json` holds them. */
export const BLOCK_ICONS =
  `arrow-down arrow-down-1-9 arrow-up arrows-left-right bars-progress bars-staggered bolt bookmark
  check chevron-down chevron-left chevron-right circle-check circle-dot circle-exclamation circle-info clone code
  code-branch coins comment diagram-project gauge-high grip grip-lines grip-vertical hand-back-fist hand-pointer hashtag
  heart hourglass-half i-cursor image images inbox layer-group left-right lightbulb link list-check list-ol location-dot
  magnifying-glass pen plus rotate ruler-horizontal satellite-dish sliders square square-poll-vertical star stopwatch
  table-columns timeline toggle-on trophy user xmark`.split(/\s+/);
