// Plays the page as a child would: into each minigame, with fingers, to a stall, and again after the page was closed.
import {cpSync, readFileSync, readdirSync, renameSync, rmSync, truncateSync, writeFileSync} from 'node:fs';
import {serve} from '../../cmake/phone/serve.mjs';
import {Phone, pause} from './browser.mjs';

let passed = 0, failed = 0;
async function check(name, work) {
    const began = Date.now();
    try {
        await work();
        if (phone.problems.length) throw new Error(phone.problems.splice(0).join('\n'));
        passed++;
        console.log(`ok     ${name} (${((Date.now() - began) / 1000).toFixed(1)} s)`);
    } catch (error) {
        failed++;
        console.log(`FAILED ${name}: ${error.message}`);
        await phone.picture('failed').catch(() => {});
    }
}

async function enter(button, scene) {
    await phone.tap(`"${button}"`);
    if (scene === 'dig_1') await phone.tap('"Sunny Yard"');
    await phone.until('scene', (now) => now === scene);
}
// The next version of the page, as a bad server brings it: without one pack of models, with one cut off, one damaged.
function publishNext() {
    const folder = 'build/browser/next', [version] = readdirSync('build/phone').filter(Number), next = String(Number(version) + 1);
    rmSync(folder, {recursive: true, force: true});
    cpSync('build/phone', folder, {recursive: true});
    renameSync(`${folder}/${version}`, `${folder}/${next}`);
    for (const name of ['index.html', 'offline.js'])
        writeFileSync(`${folder}/${name}`, readFileSync(`${folder}/${name}`, 'utf8').replaceAll(version, next));
    const pack = (name) => `${folder}/${next}/${name}_1.models`;
    rmSync(pack('dig'));
    truncateSync(pack('bomb'), 100_000);
    const damaged = readFileSync(pack('tower'));
    writeFileSync(pack('tower'), damaged.fill(7, 100_000, 200_000));
    site.folder = folder;
    return next;
}
const kept = () => phone.run(`(async () => {
    const names = [];
    for (const store of await caches.keys()) for (const file of await (await caches.open(store)).keys()) names.push(new URL(file.url).pathname);
    return names;
})()`);
async function untilKept(pattern, count) {
    for (const end = Date.now() + 120_000; Date.now() < end; await pause(0.2))
        if ((await kept()).filter((name) => pattern.test(name)).length >= count) return;
    throw new Error(`only these are kept: ${await kept()}`);
}
async function expect(question, wanted) {
    const answer = await phone.answer(question);
    if (answer !== wanted) throw new Error(`${question} is ${JSON.stringify(answer)}`);
}

const site = {folder: 'build/phone'};
const server = await serve(0, '127.0.0.1', site);
const address = `http://127.0.0.1:${server.address().port}/`;
const phone = await Phone.open(address, {width: 640, height: 296});

await check('the yard', async () => {
    await phone.begin();
    await phone.place('"Gum"');
    await phone.picture('yard');
});
await check('digging', async () => {
    await enter('Dig', 'dig_1');
    await phone.tap('Taps');
    await phone.until('DepthTracker.CurrentDepth', (depth) => depth > 1);
    await phone.picture('dig');
    await phone.tap('"Surface"');
    await phone.until('DepthTracker.CurrentDepth', (depth) => depth < 0.1);
});
await check('gems for a video, as ten spins are too dear', async () => {
    await phone.tap('Wheel');
    await phone.tap('"spins"');
    await phone.tap('"Watch"');
    await phone.tap('Done');
    await phone.until('DataCurrency.Gem', (gems) => gems === 6);
    await phone.until('count Popup', (open) => open === 1);
    await phone.picture('wheel');
    await phone.tap('Close');
});
await check('home, and throwing a bomb', async () => {
    await phone.goHome();
    await enter('Bomb', 'bomb_1');
    const before = await phone.answer('DataCurrency.Coin');
    await phone.tap('Taps');
    await phone.until('DataCurrency.Coin', (coins) => coins > before);
    await phone.picture('bomb');
    await phone.goHome();
});
await check('climbing', async () => {
    await enter('Tower', 'tower_1');
    await phone.stick(0, 1, 'Movement.HeightTracker.CurrentHeight', (height) => height > 2);
    await phone.picture('tower');
    await phone.goHome();
});
await check('collecting rockets', async () => {
    await enter('Rocket', 'rocket_1');
    await phone.stick(0.08, 0.98, 'ZTL_Character.State', (state) => state === 'Runway');
    await phone.picture('rocket');
    await phone.goHome();
});
await check('chewing gum', async () => {
    await enter('Gum', 'gum_1');
    await phone.picture('gum');
});
await check('the next day without a network, everything is still there', async () => {
    await untilKept(/\.models$/, 5);
    await untilKept(/start\.pack$/, 1);
    await pause(1);
    site.folder = '';
    await phone.load(address);
    await phone.begin();
    await enter('Dig', 'dig_1');
    await expect('DataCurrency.Gem', 6);
    await phone.picture('again');
    await phone.goHome();
    await enter('Gum', 'gum_1');
});
await check('the next version comes as a whole, and goes on without the models that the server spoils', async () => {
    const next = publishNext();
    await phone.load(address); // with what is kept; the new files come meanwhile
    await phone.begin();
    await untilKept(new RegExp(`${next}/start.pack$`), 1);
    await phone.load(address);
    await phone.begin();
    if (!(await phone.run('document.baseURI')).endsWith(`/${next}/`)) throw new Error('the old version has come again');
    for (const [button, scene] of [['Bomb', 'bomb_1'], ['Tower', 'tower_1'], ['Dig', 'dig_1']]) {
        await enter(button, scene);
        await phone.place('Settings');
        if (scene !== 'dig_1') await phone.goHome();
    }
    await expect('DataCurrency.Gem', 6);
    const spoiled = (await kept()).filter((name) => new RegExp(`${next}/(dig|bomb|tower).*models`).test(name));
    if (spoiled.length) throw new Error(`spoiled packs are kept: ${spoiled}`);
});
await check('a full phone stops nothing, is told of once, and keeps all as soon as it has room', async () => {
    await phone.run(`
        window.isFull = true, window.puts = 0;
        const put = IDBObjectStore.prototype.put;
        IDBObjectStore.prototype.put = function (...all) {
            if (isFull) throw new DOMException('full', 'QuotaExceededError');
            puts++;
            return put.apply(this, all);
        };
        for (let size = 1 << 23; size >= 1; size >>= 1) try { localStorage['filler' + size] = 'x'.repeat(size); } catch {}
        note(0.9123456789);
        keepSaves()`);
    if (await phone.run(`getComputedStyle(part('full')).animationName`) !== 'tell') throw new Error('he is not told');
    await phone.picture('full');
    await phone.run('window.isFull = false; localStorage.clear()');
    for (const end = Date.now() + 20_000; !await phone.run('puts'); await pause(0.2))
        if (Date.now() > end) throw new Error('it is not tried again');
    await expect('DataCurrency.Gem', 6);
});
await check('a second page takes over all that the first has changed until then', async () => {
    const coins = await phone.answer('DataCurrency.Coin'), first = phone.session;
    await phone.openBeside(address);
    const second = phone.session;
    phone.session = first;
    await phone.run(`Module.FS.writeFile(saves + '/newest', '')`); // the game's next writing takes it along
    phone.session = second;
    await phone.begin();
    await expect('DataCurrency.Coin', coins);
    if (!await phone.run(`Module.FS.analyzePath(saves + '/newest').exists`)) throw new Error('the last moment is lost');
    phone.session = first;
    for (const end = Date.now() + 60_000; !await phone.run('!isPlaying').catch(() => false); await pause(0.2))
        if (Date.now() > end) throw new Error('two pages play with the same saves');
    phone.session = second;
});
await check('where the browser keeps nothing it can be played too', async () => {
    await phone.ask('Page.addScriptToEvaluateOnNewDocument', {source: `for (const name of ['localStorage', 'indexedDB', 'caches'])
        Object.defineProperty(window, name, {get() { throw new DOMException('refused', 'SecurityError'); }});`});
    await phone.load(address);
    await phone.begin();
    await expect('DataCurrency.Coin', 0);
});

await phone.close();
server.close();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
