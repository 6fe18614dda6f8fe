/** The words of the gallery's stages and players. */
export const mediaLabels = {
  zoomIn: 'Zoom in',
  zoomOut: 'Zoom out',
  fit: 'Fit',
  download: 'Download',
  loadFailed: 'This model could not be opened.',
  unsupportedCompression: 'This model is compressed in a way that cannot be shown here.',
  unplayable: 'This sound cannot be played here.',
};
