import { BleProtocol } from './ble-protocol';
import { BleProtocolV2 } from './ble-protocol-v2';

const hex = (text: string) => text.split(' ').map((pair) => Number.parseInt(pair, 16));

describe('frames', () => {
  const protocol = new BleProtocolV2();

  it.each([
    ['', '00 01 00 00 00 00 00 00'],
    ['61 62 63', '00 01 03 00 C2 41 24 35 61 62 63'],
  ])('encodes the payload "%s"', (payload, frame) => {
    expect(protocol.encodeFrame(payload ? hex(payload) : [])).toEqual(hex(frame));
  });

  it('throws for a payload that is longer than the length field allows', () => {
    expect(protocol.encodeFrame(new Array(65_535).fill(0)).slice(2, 4)).toEqual([255, 255]);
    expect(() => protocol.encodeFrame(new Array(65_536).fill(0))).toThrow(RangeError);
  });

  it('decodes an incomplete frame, and ignores bytes after the end of a frame', () => {
    const frame = hex('01 01 03 00 C2 41 24 35 61 62 63 FF');
    const header = { preamble: 1, protocolVersion: 1, dataSize: 3, crc32: 0x352441c2 };
    expect(protocol.decodeFrame(frame)).toEqual({ ...header, data: hex('61 62 63') });
    expect(protocol.decodeFrame(frame.slice(0, 9))).toEqual({ ...header, data: [0x61] });
  });

  it.each([
    [0, []],
    [240, [240]],
    [241, [240, 1]],
  ])('splits %i bytes into chunks', (length, sizes) => {
    const { chunkCount, chunks } = protocol.encodeDataChunk(new Array(length).fill(1));
    expect([chunkCount, chunks.map((chunk) => chunk.length)]).toEqual([sizes.length, sizes]);
  });
});

describe('the legacy protocol', () => {
  const protocol = new BleProtocol();

  it('decodes a disconnect message', () => {
    const notice = hex('01 01 02 00 00 00 41 42');
    expect(protocol.isData(notice)).toBe(true);
    expect(protocol.decodeData(notice)).toMatchObject({
      type: 'disconnect',
      size: 2,
      payload: { model: 'AB', time: expect.stringMatching(/^\d{4}(-\d\d){2} \d\d(:\d\d){2}$/) },
    });
  });

  it('does not use the content of a current frame as the model', () => {
    const frame = hex('01 01 03 00 C2 41 24 35 61 62 63');
    expect(protocol.decodeData(frame)).toMatchObject({ type: 'disconnect', payload: { model: undefined } });
  });

  it.each([
    ['too few bytes', hex('01 01 00 00 00 00'), false],
    ['an unknown type', hex('01 02 00 00 00 00 00'), false],
    ['another version', hex('02 01 00 00 00 00 00'), false],
    ['a record with data', { type: 'data', data: [7] }, true],
    ['a record without data', { type: 'data', data: [] }, false],
  ])('isData for %s (%j) returns %s', (_, input, isData) => {
    expect(protocol.isData(input)).toBe(isData);
  });

  it('encodes and decodes data, requests and responses', () => {
    expect(protocol.encodeData({ type: 'disconnect', data: [0x41] })).toEqual(hex('01 01 01 00 00 00 41'));
    const request = protocol.encodeRequest({ type: 'syncTime', payload: { timestamp: 1, timezone: -60 } });
    expect(request).toEqual(hex('4D 3C 2B 1A 78 56 34 12 01 02 0C 01 00 00 00 C4 FF'));
    expect(protocol.decodeRequest(request)).toMatchObject({ action: 'write', type: 'syncTime' });
    const response = protocol.encodeResponse({ status: 'crc_error' });
    expect(protocol.decodeResponse(response)).toMatchObject({ version: 1, status: 'crc_error' });
    expect(() => protocol.encodeRequest({ type: 'nonsense' as 'reset' })).toThrow('Invalid message');
  });
});
