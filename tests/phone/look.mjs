import {serve} from '../../cmake/phone/serve.mjs';
import {Phone, pause} from './browser.mjs';
const server = await serve(0, '127.0.0.1');
const began = Date.now(), t = () => ((Date.now() - began) / 1000).toFixed(1);
const phone = await Phone.open(`http://127.0.0.1:${server.address().port}/`);
await pause(1); await phone.picture('look1'); console.log(t(), 'page');
const [x, y] = await phone.run(`(() => { const r = part('play').getBoundingClientRect(); return [r.x + r.width / 2, r.y + r.height / 2]; })()`);
await phone.touch(x, y);
for (let i = 2; i < 14; i++) { await pause(1.5); await phone.picture('look' + i); console.log(t(), await phone.answer('scene').catch(String)); }
console.log(phone.lines.slice(0, 60).join('\n')); console.log('PROBLEMS', phone.problems.join('\n'));
await phone.close(); server.close();
