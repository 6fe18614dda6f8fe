const APPS = {
  Word: 'doc docm docx dot dotm dotx',
  Excel: 'xls xlsb xlsm xlsx xlt xltm xltx',
  PowerPoint: 'pot potm potx pps ppsm ppsx ppt pptm pptx',
  OneNote: 'one onetoc2',
  Visio: 'vsd vsdm vsdx vst vstx',
};

const BY_ENDING = new Map(
  Object.entries(APPS).flatMap(([app, endings]) =>
    endings.split(' ').map((ending): [string, string] => [ending, app]),
  ),
);

/** The app that opens a file there, as far as its name tells. */
export function microsoftAppOf(name: string): string | undefined {
  return BY_ENDING.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase());
}
