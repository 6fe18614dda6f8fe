/** A colour of the design as it is on paper, in six hexadecimal digits; empty when there is none. */
export function probeTokenColour(token: string): string {
  const paper = document.createElement('span');
  paper.className = 'papier';
  paper.hidden = true;
  document.body.append(paper);
  const colour = getComputedStyle(paper).getPropertyValue(token).trim();
  paper.remove();
  const canvas = new OffscreenCanvas(1, 1).getContext('2d');
  if (!canvas || colour === '') return '';
  canvas.fillStyle = colour;
  canvas.fillRect(0, 0, 1, 1);
  const [red = 0, green = 0, blue = 0] = canvas.getImageData(0, 0, 1, 1).data;
  return [red, green, blue].map((channel) => channel.toString(16).padStart(2, '0')).join('');
}
