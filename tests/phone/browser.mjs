// A phone's browser without a screen: Chromium, steered through its pipe and touched like the real thing.
import {spawn} from 'node:child_process';
import {mkdirSync, mkdtempSync, rmSync, writeFileSync} from 'node:fs';

export const pause = (seconds) => new Promise((done) => setTimeout(done, seconds * 1000));

export class Phone {
    static async open(address, {width = 844, height = 390, sharpness = 1} = {}) {
        const phone = new Phone();
        phone.folder = mkdtempSync('/tmp/wobbleyard-phone-');
        phone.size = {width, height};
        const chromium = spawn('chromium', [
            '--headless', '--no-sandbox', '--remote-debugging-pipe', `--user-data-dir=${phone.folder}`, '--no-first-run', '--mute-audio',
            '--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist', '--disable-quic',
            '--disable-background-networking', '--disable-component-update', '--disable-sync', 'about:blank',
        ].filter((option) => option !== '--no-sandbox' || process.getuid() === 0), {stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe']});
        phone.chromium = chromium;
        phone.waiting = new Map();
        phone.problems = [];
        phone.lines = [];
        let rest = Buffer.alloc(0);
        chromium.once('exit', () => phone.giveUp('the browser has ended'));
        chromium.stdio[4].on('data', (bytes) => {
            rest = Buffer.concat([rest, bytes]);
            for (let end; (end = rest.indexOf(0)) >= 0; rest = rest.subarray(end + 1)) phone.hear(JSON.parse(rest.subarray(0, end)));
        });
        const {targetInfos} = await phone.ask('Target.getTargets', {}, null);
        const {targetId} = targetInfos.find((target) => target.type === 'page');
        phone.sharpness = sharpness;
        await phone.turnTo(targetId);
        await phone.load(address);
        return phone;
    }
    async turnTo(targetId) {
        this.session = (await this.ask('Target.attachToTarget', {targetId, flatten: true}, null)).sessionId;
        await this.ask('Page.enable');
        await this.ask('Runtime.enable');
        await this.ask('Emulation.setDeviceMetricsOverride',
            {...this.size, deviceScaleFactor: this.sharpness, mobile: true, screenOrientation: {type: 'landscapePrimary', angle: 90}});
        await this.ask('Emulation.setTouchEmulationEnabled', {enabled: true, maxTouchPoints: 5});
    }
    // Another page in a window of its own: this one goes on.
    async openBeside(address) {
        await this.turnTo((await this.ask('Target.createTarget', {url: 'about:blank', newWindow: true}, null)).targetId);
        await this.load(address);
    }

    ask(method, params = {}, sessionId = this.session) {
        this.last = (this.last ?? 0) + 1;
        const message = {id: this.last, method, params, ...(sessionId && {sessionId})};
        this.chromium.stdio[3].write(JSON.stringify(message) + '\0');
        return new Promise((done, fail) => this.waiting.set(message.id, {done, fail, method}));
    }
    giveUp(reason) {
        for (const {fail, method} of this.waiting.values()) fail(new Error(`${method}: ${reason}`));
        this.waiting.clear();
    }
    hear(message) {
        const asked = this.waiting.get(message.id);
        this.waiting.delete(message.id);
        if (asked) return message.error ? asked.fail(new Error(`${asked.method}: ${message.error.message}`)) : asked.done(message.result);
        if (message.method === 'Inspector.targetCrashed') this.giveUp('the page has crashed');
        if (message.method === 'Runtime.exceptionThrown') this.problems.push(message.params.exceptionDetails.exception?.description ?? 'an error in the page');
        if (message.method === 'Runtime.consoleAPICalled') {
            const line = message.params.args.map((word) => word.value ?? word.description).join(' ');
            this.lines.push(line);
            if (message.params.type === 'error' || line.startsWith('error: ')) this.problems.push(line);
        }
    }

    async load(address) {
        this.address = address;
        await this.ask('Page.navigate', {url: address});
    }
    async run(expression) {
        const {result, exceptionDetails} = await this.ask('Runtime.evaluate', {expression, awaitPromise: true, returnByValue: true});
        if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
        return result.value;
    }

    // What scripted plays may ask too: "DataCurrency.Coin", "active Shop/Buy", "scene".
    async answer(question) {
        const text = await this.run(`window.Module?.ccall && isShown ? Module.ccall('answerTo', 'string', ['string'], [${JSON.stringify(question)}]) : '? not begun'`);
        return text.startsWith('? ') ? undefined : JSON.parse(text);
    }
    async until(question, good = Boolean, seconds = 120) {
        let answer;
        for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(0.1))
            if (good(answer = await this.answer(question))) return answer;
        throw new Error(`after ${seconds} s, ${question} is still ${JSON.stringify(answer)}`);
    }

    async touch(x, y) {
        // Both at once: a busy page answers late, and what lasts long is no tap.
        await Promise.all([this.ask('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x, y, id: 1}]}),
            this.ask('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []})]);
    }
    // An element of the game by its name, or in quotes by what it shows; waits until a finger can reach it, and doesn't
    // have to run after it: from one frame to another it stays where it is.
    async place(name, seconds = 60) {
        let found, frame, before = [-9, -9];
        for (const end = Date.now() + seconds * 1000; Date.now() < end; await pause(0.1)) {
            const frameBefore = frame;
            [found, frame] = await this.run(`[['placeOf', ${JSON.stringify(name)}], ['answerTo', 'time']]
                .map(([asked, word]) => Module.ccall(asked, 'string', ['string'], [word]))`);
            if (frame === frameBefore) continue;
            const [x, y] = found.split(' ').map(Number);
            const here = [x * this.size.width, y * this.size.height];
            if (y >= 0 && Math.hypot(here[0] - before[0], here[1] - before[1]) < 2) return here;
            before = y >= 0 ? here : [-9, -9];
        }
        throw new Error(`${name} can't be touched: ${found}`);
    }
    async tap(name, seconds) {
        const place = await this.place(name, seconds);
        await pause(0.7); // what has just appeared under a finger hears nobody for half a second
        await this.touch(...place);
    }
    // Pushes the stick until the answer is good.
    async stick(right, up, question, good = Boolean, seconds = 120) {
        const [x, y] = await this.place('Joystick');
        const to = (type, share) =>
            this.ask('Input.dispatchTouchEvent', {type, touchPoints: [{x: x + right * 60 * share, y: y - up * 60 * share, id: 1}]});
        await to('touchStart', 0);
        let answer;
        const end = Date.now() + seconds * 1000;
        while (!good(answer = await this.answer(question)) && Date.now() < end) {
            await to('touchMove', 1);
            await pause(0.05);
        }
        await this.ask('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
        if (!good(answer)) throw new Error(`after ${seconds} s, ${question} is still ${JSON.stringify(answer)}`);
    }

    // From the page's cover into the yard, and back into it from a minigame.
    async begin() {
        // A button that nobody listens to yet would swallow the touch.
        await this.run("new Promise((done) => { const look = () => (document.readyState === 'complete' ? done() : setTimeout(look, 50)); look(); })");
        await this.touch(...await this.run(`(() => {
            const box = document.getElementById('play').getBoundingClientRect();
            return [box.x + box.width / 2, box.y + box.height / 2];
        })()`));
        await this.until('scene', (scene) => scene === 'hub');
    }
    async goHome() {
        await this.tap('Settings');
        await this.tap('"Home"');
        await this.until('scene', (scene) => scene === 'hub');
    }

    async picture(name) {
        const {data} = await this.ask('Page.captureScreenshot');
        mkdirSync('build/pictures', {recursive: true});
        writeFileSync(`build/pictures/phone_${name}.png`, Buffer.from(data, 'base64'));
    }
    async close() {
        const gone = new Promise((done) => this.chromium.once('exit', done));
        await this.ask('Browser.close', {}, null);
        await gone;
        rmSync(this.folder, {recursive: true, force: true, maxRetries: 20}); // some of its processes end later
    }
}
