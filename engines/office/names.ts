const DRAWING = 'http://schemas.openxmlformats.org/drawingml/2006';
export const A = `${DRAWING}/main`;
export const PIC = `${DRAWING}/picture`;
export const CHART = `${DRAWING}/chart`;
export const DIAGRAM = `${DRAWING}/diagram`;
/** Where a drawing stands in the text of a document. */
export const WP = `${DRAWING}/wordprocessingDrawing`;
export const R = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
export const MC = 'http://schemas.openxmlformats.org/markup-compatibility/2006';
/** Equations, in the text of documents and of slides. */
export const MATH = 'http://schemas.openxmlformats.org/officeDocument/2006/math';
