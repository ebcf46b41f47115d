// Around the game: loads it, gives it the screen, keeps its saves, and does for it what only a page can do.
'use strict';

const part = (id) => document.getElementById(id);
const home = '/player', saves = home + '/.local/share/wobbleyard';
const touched = matchMedia('(pointer: coarse)').matches;

let canDraw = true;
function complain(error) {
    console.error(error);
    part('loading').classList.remove('gone');
    part('bar').style.visibility = 'hidden'; // its place is for the word
    const isOld = !canDraw || typeof WebAssembly !== 'object' || typeof DecompressionStream !== 'function';
    part('word').textContent = isOld ? 'This browser is too old for the game. Please update it.' : 'The game has stopped.';
    const again = part('play').cloneNode(); // without its listeners; an app on the home screen has no other way to load anew
    again.textContent = 'Try again';
    again.hidden = isOld;
    again.disabled = false;
    again.onclick = () => location.reload();
    part('play').replaceWith(again);
}
// A frame that fails is the last one.
addEventListener('error', ({error}) => { if (error instanceof WebAssembly.RuntimeError) complain(error); });

// ---- Sharpness: as many pixels as the phone draws in time, and never more than the eye needs.

// Private windows and full phones may refuse a note: then the next start learns it anew.
const noted = (() => { try { return Number(localStorage.sharpness); } catch { return NaN; } })();
function note(sharpness) { try { localStorage.sharpness = sharpness; } catch {} }
const sharpest = Math.min(devicePixelRatio, 2.5), coarsest = Math.min(sharpest, 1);
const hoped = Math.min(sharpest, noted * 1.1 || sharpest); // each start hopes for more
let sharpness = Math.max(hoped, coarsest);
let frames = [], frameBefore = 0;
Object.defineProperty(window, 'devicePixelRatio', {get: () => sharpness});

function judgeFrame(busy) {
    const now = performance.now(), took = now - frameBefore;
    frameBefore = now;
    if (took > 250) return; // a scene has begun, or the page was away
    frames.push({took, busy});
    if (frames.length < 60) return;
    const {took: usual, busy: thinking} = frames.sort((a, b) => a.took - b.took)[30];
    frames = [];
    if (usual < 25 || thinking > usual * 0.6) return; // fewer pixels spare no thinking
    if (sharpness <= coarsest) return note(coarsest * 0.85); // the next starts do without smooth edges and soft shadows
    note(sharpness = Math.max(coarsest, sharpness * 0.85));
    dispatchEvent(new Event('resize'));
}

// A window is made with smooth edges or without, so this has to be known before the game starts.
function findWeakness() {
    const context = document.createElement('canvas').getContext('webgl2');
    canDraw = Boolean(context);
    if (!canDraw) throw new Error('There is no WebGL 2');
    const known = context.getExtension('WEBGL_debug_renderer_info'); // browsers call every chip the same otherwise
    const chip = known ? context.getParameter(known.UNMASKED_RENDERER_WEBGL) : '';
    context.getExtension('WEBGL_lose_context')?.loseContext();
    if (hoped < coarsest) {
        note(noted * 1.02); // it may have been busy: the fifth start tries again
        return true;
    }
    return /llvmpipe|softpipe|SwiftShader/.test(chip); // the processor draws
}
let isWeak = false;

// ---- What the game asks for while it runs

const field = part('field');
const brought = {hub: true}, needed = new Set(); // the yard's models come with the start
let textWanted = false, textBefore = '', isShown = false;

const page = {
    isTouched: () => touched,
    isWeak: () => isWeak,
    insets() {
        const style = getComputedStyle(part('insets')), unit = devicePixelRatio;
        return [style.paddingLeft, style.paddingTop, style.paddingRight, style.paddingBottom].map((side) => parseFloat(side) * unit);
    },
    openAddress: (url) => open(url, '_blank', 'noopener'),
    vibrate: (milliseconds) => navigator.vibrate && navigator.vibrate(milliseconds),
    async fetch(number, address, milliseconds, longest) {
        const answer = (status, text, error) =>
            Module.ccall('answerFetch', null, ['number', 'number', 'string', 'string'], [number, status, text, error]);
        try {
            const reply = await fetch(address, {signal: AbortSignal.timeout(milliseconds), credentials: 'omit'});
            const text = await reply.text();
            text.length > longest ? answer(reply.status, '', 'the answer is too long') : answer(reply.status, text, '');
        } catch (error) {
            answer(0, '', String(error));
        }
    },
    askForText(wanted) {
        if (textWanted === wanted) return;
        textWanted = wanted;
        wanted ? openKeyboard() : field.blur();
    },
    // Ready-made models of the minigames: the game asks for the next ones when it has time, and for those it needs now.
    // Where the network is slow or away, it makes them itself.
    bringModels(scene, isNeeded) {
        const done = () => { brought[scene] = true; };
        if (!(scene in brought)) {
            brought[scene] = false;
            fetchModels(scene).catch(() => {}).then(done);
        }
        if (isNeeded && !needed.has(scene)) needed.add(scene), setTimeout(done, 3000);
        return brought[scene];
    },
    frameDone(busy) {
        judgeFrame(busy);
        if (isShown) return;
        isShown = true;
        part('loading').classList.add('gone');
        if (navigator.serviceWorker) navigator.serviceWorker.register('../offline.js').catch(() => {});
    },
};

// ---- The keyboard. Some phones open it in the very moment of a touch only, when the game knows already what was pressed.

function openKeyboard() {
    if (!touched || !textWanted || document.activeElement === field) return;
    field.value = textBefore = '';
    field.focus();
}
addEventListener('touchend', (event) => {
    const finger = event.changedTouches[0];
    field.style.left = finger.clientX + 'px'; // phones bring this place into view
    field.style.top = finger.clientY + 'px';
    openKeyboard();
}, true);
field.addEventListener('input', () => {
    // Words are corrected while they are typed: what differs is erased and typed anew.
    const before = [...textBefore], now = [...field.value];
    let same = 0;
    while (same < before.length && before[same] === now[same]) same++;
    Module.ccall('typeText', null, ['number', 'string'], [before.length - same, now.slice(same).join('')]);
    textBefore = field.value;
});
for (const kind of ['keydown', 'keypress', 'keyup']) {
    field.addEventListener(kind, (event) => {
        event.stopPropagation(); // or the game would hear it twice
        if (kind !== 'keydown') return;
        if (event.key === 'Enter') Module.ccall('submitText', null, [], []);
        else if (event.key === 'Backspace' && !field.value) Module.ccall('typeText', null, ['number', 'string'], [1, '']);
    });
}

// ---- Saves: all of the player's files lie as one record in the browser's own store, so that they are always of one moment.

let store, isKeeping = false, keepAgain = false, nextTry = 0;
const inStore = (mode, work) => new Promise((done, fail) => {
    const change = store.transaction('files', mode), request = work(change.objectStore('files'));
    change.commit(); // or it would be lost with a page that is closed meanwhile
    change.oncomplete = () => done(request.result);
    change.onerror = change.onabort = () => fail(change.error);
});
function filesBelow(folder) {
    const {FS} = Module;
    return FS.readdir(folder).filter((name) => name !== '.' && name !== '..').flatMap((name) => {
        const path = folder + '/' + name;
        return FS.isDir(FS.stat(path).mode) ? filesBelow(path) : [path];
    });
}
async function keepSaves() {
    if (!store) return;
    keepAgain = isKeeping;
    if (isKeeping && !document.hidden) return; // a page that is closed has no later
    isKeeping = true;
    const files = () => filesBelow(saves).map((path) => [path, Module.FS.readFile(path)]); // as they are when it succeeds
    const put = () => inStore('readwrite', (all) => all.put(files(), 'player'));
    // Phones close the stores of pages that were away for long.
    const problem = await put().catch(() => openStore().then(put)).then(() => null, (error) => error);
    isKeeping = false;
    clearTimeout(nextTry);
    if (problem) {
        console.warn('The saves could not be kept yet: ' + problem);
        part('full').classList.add('told'); // he sees it once
        nextTry = setTimeout(keepSaves, 5000);
    } else if (keepAgain) keepSaves();
}
async function openStore() {
    store = await new Promise((done, fail) => {
        const request = indexedDB.open('wobbleyard', 1);
        request.onupgradeneeded = () => request.result.createObjectStore('files');
        request.onsuccess = () => done(request.result);
        request.onerror = () => fail(request.error);
    });
}
async function readSaves() {
    try {
        await openStore();
    } catch (error) {
        console.warn('This browser keeps no saves: ' + error); // a private window
        return [];
    }
    return await inStore('readonly', (all) => all.get('player')) || [];
}

// All pages have the same saves, so one plays at a time: whoever begins sends the others back to their covers, and waits
// until they have kept what their last moment changed.
const patience = 5000; // milliseconds; a page that sleeps for longer kept everything when it was hidden
let isPlaying = false;
const pages = new BroadcastChannel('wobbleyard');
pages.onmessage = ({data: begun}) => {
    if (!isPlaying) return;
    if (Date.now() - begun > patience) store = null; // there are newer saves
    location.reload();
};
async function beginPlaying() {
    isPlaying = true;
    pages.postMessage(Date.now());
    if (!navigator.locks) return; // pages without encryption have none
    await new Promise((begin) => {
        const untilGone = new Promise(() => {});
        navigator.locks.request('wobbleyard', () => (begin(), untilGone)).catch(begin);
        setTimeout(begin, patience);
    });
}
function openSaves(files) {
    Module.FS.mkdirTree(saves);
    lay(files);
    // The game ends each writing by syncing the folder. The frame that wrote may write more, unless it was the last.
    Module.FS.lookupPath(saves).node.stream_ops.fsync = () => { document.hidden ? keepSaves() : setTimeout(keepSaves); return 0; };
    if (navigator.storage && navigator.storage.persist) navigator.storage.persist().catch(() => {});
}

// ---- Loading. Files are packed by us, as not every server does so.

const sizes = {}, loaded = {};
function showProgress(name, bytes) {
    loaded[name] = bytes;
    const sum = (list) => Object.values(list).reduce((a, b) => a + b, 0);
    if (sizes['start.pack']) part('done').style.width = Math.min(100, 100 * sum(loaded) / sum(sizes)) + '%';
}
async function fetchFile(name) {
    const reply = await fetch(name);
    if (!reply.ok) throw new Error(name + ': ' + reply.status);
    return reply;
}
async function fetchForStart(name) {
    let bytes = 0;
    return (await fetchFile(name)).body.pipeThrough(new TransformStream({
        transform(chunk, out) {
            showProgress(name, bytes += chunk.length);
            out.enqueue(chunk);
        },
    }));
}
const unzipped = (body, type) => new Response(body.pipeThrough(new DecompressionStream('gzip')), {headers: {'Content-Type': type}});

// A pack: the length of its list, the list of [path, size], and then the files.
async function unpack(body) {
    const bytes = new Uint8Array(await unzipped(body, '').arrayBuffer());
    const start = 4 + new DataView(bytes.buffer).getUint32(0, true);
    let place = start;
    return JSON.parse(new TextDecoder().decode(bytes.subarray(4, start))).map(([path, size]) =>
        [path, bytes.subarray(place, place += size)]);
}
// Without FS.writeFile, which needs the program, and takes its time for each file.
function lay(files) {
    let folder = '';
    for (const [path, bytes] of files) {
        const below = path.slice(0, path.lastIndexOf('/')) || '/';
        if (below !== folder) Module.FS.mkdirTree(folder = below);
        const file = Module.FS.create(path, 0o666);
        file.contents = bytes;
        file.usedBytes = bytes.length;
    }
}
// The game removes what it has read, and asks for nothing twice. It goes on while its models are laid out.
const laid = new Set();
async function layModels(files) {
    let rested = performance.now();
    for (const [path, bytes] of files) {
        if (laid.has(path)) continue;
        laid.add(path);
        lay([[path, bytes.slice()]]);
        if (performance.now() - rested < 3) continue;
        await new Promise((done) => setTimeout(done));
        rested = performance.now();
    }
}

async function fetchModels(scene) {
    const name = scene + '.models', reply = await fetchFile(name), copy = reply.clone();
    const files = await unpack(reply.body);
    keep(name, copy).catch(() => {}); // phones may have no room
    if (!brought[scene]) await layModels(files);
}

// ---- Starts without a network. All files of a version lie in a folder of its own, and so does what is kept of them:
// offline.js keeps what every start needs, and the page adds its models.

const kept = 'wobbleyard-' + document.baseURI.split('/').at(-2);
async function keep(name, reply) {
    if (window.caches && !await caches.match(name)) await (await caches.open(kept)).put(name, reply);
}
// What was kept may be damaged: the next start fetches it anew.
async function forgetKept() {
    if (!window.caches || !navigator.onLine) return;
    for (const keeper of await navigator.serviceWorker.getRegistrations()) await keeper.unregister();
    await caches.delete(kept);
}

const compiled = fetchForStart('program.pack').then((body) => WebAssembly.compileStreaming(unzipped(body, 'application/wasm')));
const ready = new Promise((done, fail) => {
    window.Module = {
        canvas: part('canvas'),
        preRun: [() => { Module.ENV.HOME = home; }],
        print: (line) => console.log(line),
        printErr: (line) => console.warn(line),
        onAbort: complain,
        onRuntimeInitialized: done,
        instantiateWasm(imports, finish) {
            compiled.then(async (module) => finish(await WebAssembly.instantiate(module, imports), module)).catch(fail);
            return {};
        },
    };
});

// ---- The first touch unlocks the sound and gives the game the whole screen.

const tapped = new Promise((done) => part('play').addEventListener('click', async () => {
    part('play').disabled = true;
    done();
    if (!touched) return;
    try {
        await document.documentElement.requestFullscreen({navigationUI: 'hide'});
        await screen.orientation.lock('landscape');
    } catch (refused) {
        console.log('No full screen: ' + refused); // phones without it have "Add to home screen"
    }
}));

// While the program is still on its way, all else is laid out for it.
async function start() {
    fetch('sizes.json').then((reply) => reply.json()).then((all) => Object.assign(sizes, all)).catch(() => {});
    const files = await unpack(await fetchForStart('start.pack'));
    const isScript = ([path]) => path === '/wobbleyard.js';
    await new Promise((done, fail) => {
        const script = document.createElement('script');
        script.onload = done;
        script.onerror = fail;
        script.src = URL.createObjectURL(new Blob([files.find(isScript)[1]], {type: 'text/javascript'}));
        document.body.append(script);
    });
    // Copies: whoever removes a file gets its memory back.
    lay(files.filter((file) => !isScript(file)).map(([path, bytes]) => [path, bytes.slice()]));
    isWeak = findWeakness();
    await ready;
    part('bar').style.visibility = 'hidden';
    await tapped;
    part('word').textContent = 'Waking up the pets...';
    await beginPlaying();
    openSaves(await readSaves());
    // The words are seen before the game takes the page's time.
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
    Module.callMain(new URLSearchParams(location.search).getAll('word'));
}
addEventListener('contextmenu', (event) => event.preventDefault());
start().catch((error) => {
    complain(error);
    return forgetKept();
});
