// A server in a process of its own, to be measured or killed: ours, or a bare one that only writes what it gets to a
// file. Started with its kind and a folder; it tells its port, and when it is asked, what it has cost the processor.
import { open } from 'node:fs/promises';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { startServer } from '../../server/server';

const [kind, folder = ''] = process.argv.slice(2);
const server = kind === 'bare' ? await startBareServer() : await startServer(folder, 0, { folder });
process.send?.((server.address() as AddressInfo).port);
process.on('message', () => {
  const { user, system } = process.cpuUsage();
  // Milliseconds.
  process.send?.((user + system) / 1000);
});

async function startBareServer(): Promise<Server> {
  const file = await open(join(folder, 'bytes'), 'w');
  const server = createServer({ keepAliveTimeout: 20_000 }, async (request, response) => {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part);
    await file.write(Buffer.concat(parts));
    await file.datasync();
    response.end('{"rev":1}');
  });
  await new Promise<void>(resolve => server.listen(0, resolve));
  return server;
}
