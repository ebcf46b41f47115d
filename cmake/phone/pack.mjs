// pack.mjs PACK FOLDER: packs all files below the folder into one that page.js unpacks.
import {readFileSync, readdirSync, statSync, writeFileSync} from 'node:fs';
import {gzipSync} from 'node:zlib';

const [pack, folder] = process.argv.slice(2);
const files = readdirSync(folder, {recursive: true}).filter((name) => statSync(folder + '/' + name).isFile()).sort();
const contents = files.map((name) => readFileSync(folder + '/' + name));
const list = Buffer.from(JSON.stringify(files.map((name, i) => ['/' + name, contents[i].length])));
const length = Buffer.alloc(4);
length.writeUInt32LE(list.length);
writeFileSync(pack, gzipSync(Buffer.concat([length, list, ...contents]), {level: 9}));
