/** What no framed page of others may use, whatever it asks for. */
const DENIED_FRAME_FEATURES = [
  "camera 'none'",
  "microphone 'none'",
  "geolocation 'none'",
  "display-capture 'none'",
];
const DENIED = new Set(DENIED_FRAME_FEATURES.map((one) => one.split(' ')[0]));

/** What a frame may do, for its `allow`: what is asked for, without these. */
export const framePermissionsPolicy = (allow = ''): string =>
  [
    ...allow
      .split(';')
      .map((one) => one.trim())
      .filter((one) => one && !DENIED.has(one.split(/\s/)[0]?.toLowerCase())),
    ...DENIED_FRAME_FEATURES,
  ].join('; ');
