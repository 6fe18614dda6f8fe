import { expect, test } from 'vitest';
import { framePermissionsPolicy } from './framePermissions.ts';

const NEVER = "camera 'none'; microphone 'none'; geolocation 'none'; display-capture 'none'";

test.each([
  [undefined, NEVER],
  ['fullscreen; autoplay', `fullscreen; autoplay; ${NEVER}`],
  [" Camera *;; microphone;fullscreen 'self' ;display-capture", `fullscreen 'self'; ${NEVER}`],
])('a frame that asks for %j never gets camera, microphone, place or screen', (allow, policy) => {
  expect(framePermissionsPolicy(allow)).toBe(policy);
});
