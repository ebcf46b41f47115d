// How long players wait: for the first picture, and from the tap in the yard until they can play the minigame. Fails only
// where something must be broken. Drawing is left out, as machines without a graphics chip take very long for it; with the
// word "drawn" it is done. "profile SCENE" (or "first", "second" for the starts) writes down for the browser's developer
// tools where the time went.
import {writeFileSync} from 'node:fs';
import {serve} from '../../cmake/phone/serve.mjs';
import {Phone, pause} from './browser.mjs';

const words = process.argv.slice(2);
const profiled = words[words.indexOf('profile') + 1 || words.length];
const longest = {picture: 10000, usable: 3000, shown: 700}; // milliseconds

// Inside the page, before its own scripts: notes at the end of each frame what is to be seen.
const watch = `(() => {
    const left = ${words.includes('drawn')} ? [] : ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced', 'blitFramebuffer'];
    for (const name of left) WebGL2RenderingContext.prototype[name] = () => {};
    window.seen = [];
    addEventListener('touchend', () => { window.tapAt = performance.now(); }, true);
    document.addEventListener('DOMContentLoaded', () => {
        if (!document.getElementById('canvas')) return;
        const done = page.frameDone;
        page.frameDone = (busy) => {
            done(busy);
            const ask = (question) => JSON.parse(Module.ccall('answerTo', 'string', ['string'], [question]).replace(/^\\?.*/, 'null'));
            const curtain = ask('active Loader/Curtain') ? ask('SceneLoaderPlus.transitionAnimator.cloth.at')[1] : null;
            seen.push({at: performance.now(), scene: ask('scene'), curtain});
        };
    });
})()`;

const server = await serve(0, '127.0.0.1');
const address = `http://127.0.0.1:${server.address().port}/`;
const phone = await Phone.open('about:blank', {width: 480, height: 222});
await phone.ask('Page.addScriptToEvaluateOnNewDocument', {source: watch});

let failed = false;
function tell(kind, milliseconds) {
    failed ||= !(milliseconds < longest[kind]);
    return String(Math.round(milliseconds)).padStart(6);
}
async function profile(name, work) {
    if (name !== profiled) return work();
    await phone.ask('Profiler.enable');
    await phone.ask('Profiler.setSamplingInterval', {interval: 500});
    await phone.ask('Profiler.start');
    await work();
    writeFileSync(`build/${name}.cpuprofile`, JSON.stringify((await phone.ask('Profiler.stop')).profile));
}

for (const name of ['first', 'second']) {
    await phone.load(address + 'icon.png'); // the browser is awake, and the page's process there
    await pause(1);
    await profile(name, async () => {
        await phone.load(address);
        await phone.begin();
    });
    console.log(`${name} start${tell('picture', await phone.run('seen[0].at'))} ms until the first picture`);
}
await pause(6);
console.log('              usable  longest frame seen  behind the curtain');
for (const [button, scene] of [['Dig', 'dig_1'], ['Bomb', 'bomb_1'], ['Tower', 'tower_1'], ['Rocket', 'rocket_1'], ['Gum', 'gum_1']]) {
    await phone.run('seen.length = 0');
    await profile(scene, async () => {
        await phone.tap(`"${button}"`);
        if (scene === 'dig_1') await phone.tap('"Sunny Yard"');
        await phone.until('scene', (now) => now === scene);
        await phone.place('Settings');
        await pause(1.5);
    });
    const {frames, tap} = await phone.run('({frames: seen, tap: tapAt})');
    const rises = frames.findIndex((frame) => frame.scene === scene && (frame.curtain === null || Math.abs(frame.curtain) > 1));
    const usable = frames.find((frame) => frame.scene === scene && frame.curtain === null);
    const took = frames.map((frame, i) => frame.at - (frames[i - 1] ?? frame).at);
    console.log(`${scene.padEnd(14)}${tell('usable', usable.at - tap)}${tell('shown', Math.max(...took.slice(rises))).padStart(20)}` +
        String(Math.round(Math.max(...took.slice(0, rises)))).padStart(20));
    await phone.goHome();
    await pause(1);
}
await phone.close();
server.close();
process.exit(failed ? 1 : 0);
