/*
 * Supplies the English wording for connecting a tool server by its address: the search over
 * connections, the offer, the state of a server, the dialogs for connecting and disconnecting, and
 * the reasons a connection is refused. The texts pass through translationOf, which is handed the
 * type of the French texts, so French sets the shape and English fills it. Nothing is computed
 * here beyond that one call, and the result is the default export.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * Keys and the names inside {{…}} are the same in every language; only the words around them
 * change. In tools, the forms after “n:” stand singular first, then plural, so a count of 1
 * belongs with “tool” and 3 with “tools”. Four keys appear under both state and refusal, such as
 * keyRefused: the state is a short label, the refusal a full sentence that says what to check.
 */
export default translationOf<typeof french>()({
  connectors: {
    search: 'Search the connections',
    noMatch: 'Nothing matches “{{query}}”.',
    server: {
      offer: 'A tool of your own',
      about: 'A server that speaks MCP, by its address',
      connect: 'Connect a tool',
      tools: '{{n}} {{n:tool|tools}}',
      state: {
        connected: 'Connected',
        unreachable: 'Doesn’t answer',
        keyRefused: 'Key refused',
        insecure: 'No longer in your network',
        noTools: 'No tools any more',
      },
      otherKey: 'Change the key',
      disconnect: 'Disconnect',
      write: {
        newTitle: 'Connect a tool',
        keyTitle: 'Change the key of {{name}}',
        text: 'Your agents use it when they need it, and ask you before each call.',
        close: 'Close',
        cancel: 'Cancel',
        address: 'Address',
        addressHint: 'As the server tells it, often with “/mcp” at the end.',
        key: 'Key',
        keyHint: 'Only if the server asks for one. Nobody can read it again.',
        submit: 'Connect',
      },
      leave: {
        title: 'Disconnect {{name}}?',
        text: 'Your agents no longer use it, and the key is erased. You can connect it again.',
        close: 'Close',
        keep: 'Keep it',
        confirm: 'Disconnect',
      },
      refusal: {
        address:
          'This is no address of a server. It begins with https://, and a password has no place in it.',
        insecure:
          'Without https, others could read along on the way. Only a server in your own network can do without.',
        key: 'This key holds characters that no key has.',
        keyRefused: 'The server refuses access. Check the key.',
        unreachable: 'Nobody answers at this address. Check it, and whether the server is running.',
        noTools: 'A server answers, but not with tools. The address may be incomplete.',
        tooMany: 'You have connected as many tools as possible. Disconnect some first.',
        failed: 'That didn’t work. Try again.',
      },
    },
  },
});
