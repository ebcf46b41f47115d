// Plays the page as a child would: into each minigame, with fingers, to a stall, and again after the page was closed.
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

async function begin() {
    // A button that nobody listens to yet would swallow the touch.
    await phone.run("new Promise((done) => { const look = () => (document.readyState === 'complete' ? done() : setTimeout(look, 50)); look(); })");
    await phone.touch(...await phone.run(`(() => {
        const box = document.getElementById('play').getBoundingClientRect();
        return [box.x + box.width / 2, box.y + box.height / 2];
    })()`));
    await phone.until('scene', (scene) => scene === 'hub');
}

async function enter(button, scene) {
    await phone.tap(`"${button}"`);
    if (scene === 'dig_1') await phone.tap('"Sunny Yard"');
    await phone.until('scene', (now) => now === scene);
}
async function goHome() {
    await phone.tap('Settings');
    await phone.tap('"Home"');
    await phone.until('scene', (scene) => scene === 'hub');
}

const server = await serve(0, '127.0.0.1');
const address = `http://127.0.0.1:${server.address().port}/`;
const phone = await Phone.open(address, {width: 640, height: 296});

await check('the yard', async () => {
    await begin();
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
await check('a pickaxe bought with the coins of a video', async () => {
    await phone.tap('Coins/Plus');
    await phone.tap('"Watch"');
    await phone.tap('Done');
    await phone.until('DataCurrency.Coin', (coins) => coins >= 10000);
    await phone.stick(-0.95, -0.3, 'active pickaxe_shop');
    await phone.tap('"Copper Nibbler"');
    await phone.tap('Buttons/Buy');
    await phone.until('DataPickaxe.current', (now) => now === 'pick_2');
    await phone.picture('shop');
    await phone.touch(10, 286);
});
await check('home, and throwing a bomb', async () => {
    await goHome();
    await enter('Bomb', 'bomb_1');
    const before = await phone.answer('DataCurrency.Coin');
    await phone.tap('Taps');
    await phone.until('DataCurrency.Coin', (coins) => coins > before);
    await phone.picture('bomb');
    await goHome();
});
await check('climbing', async () => {
    await enter('Tower', 'tower_1');
    await phone.stick(0, 1, 'Movement.HeightTracker.CurrentHeight', (height) => height > 2);
    await phone.picture('tower');
    await goHome();
});
await check('collecting rockets', async () => {
    await enter('Rocket', 'rocket_1');
    await phone.stick(0.08, 0.98, 'ZTL_Character.State', (state) => state === 'Runway');
    await phone.picture('rocket');
    await goHome();
});
await check('chewing gum', async () => {
    await enter('Gum', 'gum_1');
    await phone.picture('gum');
});
await check('the next day, everything is still there', async () => {
    await pause(1);
    await phone.load(address);
    await begin();
    await enter('Dig', 'dig_1');
    const now = await phone.answer('DataPickaxe.current');
    if (now !== 'pick_2') throw new Error(`the pickaxe is ${now}`);
    await phone.picture('again');
});

await phone.close();
server.close();
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
