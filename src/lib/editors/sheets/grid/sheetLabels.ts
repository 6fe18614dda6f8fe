export interface SheetLabels {
  sheets: string;
  sheetEmpty: string;
  sheetWriting: string;
  sheetWritingText: string;
  sheetPlanned: string;
  sheetPlannedText: string;
  howToLeave: string;
  tooMany: string;
}

/** How far an agent is with a sheet. */
export interface SheetState {
  kind: 'writing' | 'planned' | 'fresh';
  says: string;
}
