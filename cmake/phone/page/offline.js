// Keeps the game's files, so that the next start needs no network. VERSION changes with them.
'use strict';
const store = 'wobbleyard-VERSION';
const files = FILES;

// Models come while the game is played.
async function fetchAndKeep(event) {
    const reply = await fetch(event.request);
    if (reply.ok && event.request.url.endsWith('.models')) {
        const copy = reply.clone();
        event.waitUntil(caches.open(store).then((cache) => cache.put(event.request, copy)));
    }
    return reply;
}
addEventListener('install', (event) => {
    skipWaiting();
    event.waitUntil(caches.open(store).then((cache) => cache.addAll(files)));
});
addEventListener('activate', (event) => event.waitUntil((async () => {
    for (const old of await caches.keys()) if (old !== store) await caches.delete(old);
    await clients.claim();
})()));
addEventListener('fetch', (event) => {
    if (event.request.method !== 'GET' || !event.request.url.startsWith(registration.scope)) return;
    event.respondWith(caches.match(event.request, {ignoreSearch: true}).then((kept) => kept || fetchAndKeep(event)));
});
