/**
 * What people do with pointer, fingers and keys, as streamed scenes are told of it: the first byte of a
 * message says what happened. These are all that turn a scene.
 */
const KEY_DOWN = 60;
const MOUSE_DOWN = 72;
const MOUSE_UP = 73;
const MOUSE_MOVE = 74;
const TOUCH_START = 80;
const TOUCH_MOVE = 82;

/** By the number of the key. */
const STEPS = new Map([
  [37, -1],
  [39, 1],
]);

/** All of the picture's width, dragged along, is half the way round. */
const WIDTH = 65_536;
const TURN = 0.5;

/** Answers for each message how far round the scene the person goes: 1 is all the way. */
export function followTurning(step: number): (message: Buffer) => number {
  let held = false;
  let finger = 0;
  return (message) => {
    switch (message[0]) {
      case KEY_DOWN:
        return (STEPS.get(message[1] ?? 0) ?? 0) * step;
      case MOUSE_DOWN:
        held = true;
        return 0;
      case MOUSE_UP:
        held = false;
        return 0;
      case MOUSE_MOVE:
        return held && message.length >= 7 ? (-message.readInt16LE(5) / WIDTH) * TURN : 0;
      case TOUCH_START:
      case TOUCH_MOVE: {
        // Only the first finger counts, and only within the picture.
        if (message.length < 9 || message[6] !== 0 || message[8] === 0) return 0;
        const before = finger;
        finger = message.readUInt16LE(2);
        return message[0] === TOUCH_MOVE ? ((before - finger) / WIDTH) * TURN : 0;
      }
      default:
        return 0;
    }
  };
}
