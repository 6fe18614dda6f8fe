/** What the editor of lessons draws, by the names of Lucide; `tables/lessons.ts` holds them. */
export const LESSON_ICONS =
  `arrow-down arrow-right arrow-up book-marked calendar-days chart-column chevrons-up-down circle-check clipboard-check code
  columns-2 ellipsis film flag footprints gallery-horizontal globe grip-vertical hash heading-2 heading-3 image images info
  layers layout-grid lightbulb link-2 list list-checks list-ordered map-pin megaphone message-circle minus monitor
  mouse-pointer-click move-vertical newspaper notebook-pen notebook-tabs panel-top paperclip pilcrow plus presentation quote rows-3 satellite-dish
  scale separator-horizontal settings-2 smartphone sparkles split square-split-horizontal sticky-note table tablet
  text-cursor-input volume-2 workflow x`.split(/\s+/);
