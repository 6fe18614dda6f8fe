// Shows the pushes of the service, and opens what they are about. Texts come in the person's language.

/** Opened when a push does not say where it leads. */
const DEFAULT_TARGET = '/revision';

self.addEventListener('push', (event) => {
  const { title, body, tag, url, id } = read(event.data);
  if (typeof title !== 'string' || typeof body !== 'string') return;
  event.waitUntil(
    self.registration.showNotification(title, {
      body,
      ...(typeof tag === 'string' && { tag }),
      icon: '/apple-touch-icon.png',
      data: {
        url: typeof url === 'string' ? url : DEFAULT_TARGET,
        id: typeof id === 'string' ? id : null,
      },
    }),
  );
});

self.addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(show(targetOf(event.notification.data ?? {})));
});

function read(data) {
  try {
    return data?.json() ?? {};
  } catch {
    return {}; // no JSON: nothing is shown
  }
}

/** A push leads to a page of this application, whatever address it carries. */
function targetOf({ url, id }) {
  const { origin } = self.location;
  const address = typeof url === 'string' ? url : DEFAULT_TARGET;
  const target = URL.canParse(address, origin) ? new URL(address, origin) : null;
  if (target?.origin !== origin) return new URL(DEFAULT_TARGET, origin).href;
  // The page that opens marks the notice read.
  if (/^[\da-f-]{36}$/i.test(id)) target.searchParams.set('notified', id);
  return target.href;
}

async function show(target) {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const found = windows.find(({ url }) => new URL(url).origin === self.location.origin);
  if (!found) return self.clients.openWindow(target);
  let moved;
  try {
    moved = await found.navigate(target);
  } catch {
    // A window that this worker does not control cannot be moved.
    return self.clients.openWindow(target);
  }
  return (moved ?? found).focus();
}
