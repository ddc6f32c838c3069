// Who asks, as far as the network tells: behind a proxy, the proxy says it.
import type { IncomingMessage } from 'node:http';
import { BlockList } from 'node:net';

/** Machines of one's own, among them the proxies that may speak for others. */
const ownMachines = new BlockList();
for (const [network, bits] of [
  ['127.0.0.0', 8],
  ['10.0.0.0', 8],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const) {
  ownMachines.addSubnet(network, bits);
}
ownMachines.addAddress('::1', 'ipv6');
ownMachines.addSubnet('fc00::', 7, 'ipv6');

export function askerAddress({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>): string {
  const { remoteAddress = '', remoteFamily } = socket;
  if (!ownMachines.check(remoteAddress, remoteFamily === 'IPv6' ? 'ipv6' : 'ipv4')) return remoteAddress;
  // Whatever stands before the last one may have been made up by who asks.
  const named = String(headers['x-forwarded-for'] ?? '')
    .split(',')
    .at(-1)
    ?.trim();
  return named || remoteAddress;
}
