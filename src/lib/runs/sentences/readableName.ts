/**
 * A name from code as a person may read it: "mcp__calendar__create_event" and "CreateEvent" are both
 * "Create event".
 */
export function readableName(name: string): string {
  const own = name.split('__').at(-1) ?? name;
  const words = own
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/[\s_.:-]+/g, ' ')
    .trim()
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
