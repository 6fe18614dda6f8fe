import { BlockList, isIPv6 } from 'node:net';

/** What stands there is no host of the web, but this machine, its network, or nobody. */
const inside = new BlockList();
for (const [net, prefix] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.0.0.0', 24],
  ['192.0.2.0', 24],
  ['192.88.99.0', 24],
  ['192.168.0.0', 16],
  ['198.18.0.0', 15],
  ['198.51.100.0', 24],
  ['203.0.113.0', 24],
  ['224.0.0.0', 3],
] as const) {
  inside.addSubnet(net, prefix);
}

const web = new BlockList();
web.addSubnet('2000::', 3, 'ipv6');
/** Examples, and those that lead on to an address of the other kind. */
const detours = new BlockList();
detours.addSubnet('2001::', 23, 'ipv6');
detours.addSubnet('2001:db8::', 32, 'ipv6');
detours.addSubnet('2002::', 16, 'ipv6');

/** Whether an IP address belongs to a host that anybody can reach. */
export function isPublicAddress(address: string): boolean {
  if (!isIPv6(address)) return !inside.check(address);
  return web.check(address, 'ipv6') && !detours.check(address, 'ipv6');
}
