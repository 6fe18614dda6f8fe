/** Lets the person choose files of the device; none when they think better of it. */
export function pickFiles(accept = '', { multiple = true, folder = false } = {}): Promise<File[]> {
  const input = document.createElement('input');
  input.type = 'file';
  input.multiple = multiple;
  // Each file then says where in the folder it lies.
  input.webkitdirectory = folder;
  input.accept = accept;
  input.hidden = true;
  // Some browsers forget a field that stands in no page.
  document.body.append(input);
  return new Promise((resolve) => {
    const end = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    input.click();
  });
}

/**
 * Phones then also offer the camera. On Android, Chromium asks a chooser of photos that has none, unless
 * something is named that this chooser cannot give.
 */
export function pickPictures({ multiple = true } = {}): Promise<File[]> {
  const isForPhotosOnly = /Android.*Chrome/.test(navigator.userAgent);
  return pickFiles(isForPhotosOnly ? 'image/*,android/camera' : 'image/*', { multiple });
}
