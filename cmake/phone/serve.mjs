// serve.mjs [PORT]: build/phone/ for this machine and for phones in its network.
import {createReadStream, existsSync, statSync} from 'node:fs';
import {createServer} from 'node:http';
import {networkInterfaces} from 'node:os';
import {extname, join, normalize} from 'node:path';

const kinds = {
    '.html': 'text/html; charset=utf-8', '.js': 'text/javascript', '.css': 'text/css', '.json': 'application/json', '.png': 'image/png',
    '.webmanifest': 'application/manifest+json', '.apk': 'application/vnd.android.package-archive',
};

// Whoever changes site.folder moves to another version of the page, or with none out of reach.
export function serve(port, host, site = {folder: 'build/phone'}) {
    const server = createServer((request, reply) => {
        if (!site.folder) return request.destroy();
        const path = normalize(decodeURIComponent(new URL(request.url, 'http://here').pathname));
        const file = join(site.folder, path.endsWith('/') ? path + 'index.html' : path);
        if (!existsSync(file) || !statSync(file).isFile()) return reply.writeHead(404).end();
        reply.writeHead(200, {
            'Content-Type': kinds[extname(file)] ?? 'application/octet-stream', 'Content-Length': statSync(file).size,
            'Cache-Control': /\/\d+\//.test(path) ? 'max-age=31536000, immutable' : 'no-cache', // a version's files never change
        });
        createReadStream(file).pipe(reply);
    });
    return new Promise((done) => server.listen(port, host, () => done(server)));
}

if (process.argv[1].endsWith('serve.mjs')) {
    const server = await serve(Number(process.argv[2] ?? 8080));
    const {port} = server.address();
    console.log(`On this machine: http://localhost:${port}/`);
    for (const {address, family, internal} of Object.values(networkInterfaces()).flat())
        if (family === 'IPv4' && !internal) console.log(`On a phone in the same network: http://${address}:${port}/`);
}
