/** The row of tools below the bar of whatever is open, on the same ground. */
export const TOOL_ROW = 'border-b border-trait bg-menu px-3 py-1.5';
