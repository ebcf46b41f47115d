// Keeps the game's files, so that the next start needs no network. Each version keeps its own, and a page that is open
// goes on with those that it began with.
'use strict';
const store = 'wobbleyard-VERSION';
const files = FILES;

addEventListener('install', (event) => {
    skipWaiting();
    // What doesn't lie in the version's folder may be an older one that the browser has kept by itself.
    const fresh = files.map((file) => file.startsWith('VERSION') ? file : new Request(file, {cache: 'reload'}));
    event.waitUntil(caches.open(store).then((cache) => cache.addAll(fresh)));
});
addEventListener('activate', (event) => event.waitUntil((async () => {
    const older = (await caches.keys()).filter((name) => name.startsWith('wobbleyard-') && name !== store);
    for (const old of older.slice(0, -1)) await caches.delete(old);
    await clients.claim();
})()));
async function answer(request) {
    const own = await (await caches.open(store)).match(request, {ignoreSearch: true});
    return own || await caches.match(request) || fetch(request);
}
addEventListener('fetch', (event) => {
    if (event.request.method === 'GET' && event.request.url.startsWith(registration.scope)) event.respondWith(answer(event.request));
});
