import { FIRST_PAGE, fitsOnPage, LAST_PAGE, segmentsOf, writeOggPage } from './oggPage.ts';

interface OpusSound {
  packets: readonly Uint8Array[];
  /** How many samples each packet decodes to, at 48,000 a second. */
  samplesPer: readonly number[];
  channels: number;
  /** How many samples a player drops at the beginning. */
  preSkip: number;
  serial?: number;
  vendor?: string;
}

/** Writes packets of Opus as an Ogg file (RFC 7845). */
export function writeOggOpus({
  packets,
  samplesPer,
  channels,
  preSkip,
  serial = crypto.getRandomValues(new Uint32Array(1))[0] ?? 0,
  vendor = 'dovrane dictation',
}: OpusSound): Uint8Array<ArrayBuffer> {
  if (packets.length !== samplesPer.length) {
    throw new Error('every packet must say how many samples it decodes to');
  }
  const headers = [identification(channels, preSkip), comment(vendor)];
  const pages = headers.map((packet, sequence) =>
    writeOggPage({
      headerType: sequence === 0 ? FIRST_PAGE : 0,
      granule: 0,
      serial,
      sequence,
      packets: [packet],
    }),
  );
  const groups = groupByPage(packets);
  let written = 0;
  let granule = preSkip;
  for (const [index, group] of groups.entries()) {
    const end = written + group.length;
    granule = samplesPer.slice(written, end).reduce((sum, samples) => sum + samples, granule);
    written = end;
    const headerType = index === groups.length - 1 ? LAST_PAGE : 0;
    pages.push(
      writeOggPage({ headerType, granule, serial, sequence: pages.length, packets: group }),
    );
  }
  return Uint8Array.from(pages.flatMap((page) => [...page]));
}

function groupByPage(packets: readonly Uint8Array[]): Uint8Array[][] {
  const groups: Uint8Array[][] = [];
  let segments = Infinity;
  for (const packet of packets) {
    const own = segmentsOf(packet);
    if (!fitsOnPage(own))
      throw new Error(`a packet of ${packet.length} bytes needs a continued page`);
    segments += own;
    if (fitsOnPage(segments)) groups.at(-1)?.push(packet);
    else {
      groups.push([packet]);
      segments = own;
    }
  }
  return groups;
}

/** The rate at which the sound was recorded is a mere remark: Opus always counts in 48,000 a second. */
function identification(channels: number, preSkip: number): Uint8Array {
  const packet = new Uint8Array(19);
  packet.set(new TextEncoder().encode('OpusHead'));
  const fields = new DataView(packet.buffer);
  fields.setUint8(8, 1); // version
  fields.setUint8(9, channels);
  fields.setUint16(10, preSkip, true);
  fields.setUint32(12, 48_000, true);
  return packet;
}

function comment(vendor: string): Uint8Array {
  const name = new TextEncoder().encode(vendor);
  const packet = new Uint8Array(8 + 4 + name.length + 4);
  packet.set(new TextEncoder().encode('OpusTags'));
  new DataView(packet.buffer).setUint32(8, name.length, true);
  packet.set(name, 12);
  return packet;
}
