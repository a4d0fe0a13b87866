import { resolveQrCandidatePosition } from './qr-candidate-position';
import { QrScan } from './qr-scan';

jest.useFakeTimers();

const A = 'https://qel.example/?sn=310524C1A7F10001';
const B = 'https://qel.example/?sn=310524c1a7f20022';
const FOREIGN = 'https://elsewhere.example/menu';

const layout = { headerTop: 24, windowWidth: 390, windowHeight: 844 };

/** `look` reports the codes every 100 ms. `takes` and `pauses` are the results of the callbacks. */
function open({ takes = true, pauses = true } = {}) {
  const onQrResolved = jest.fn(async () => takes);
  const onInvalidQr = jest.fn();
  const onMultipleQrCandidatesDetected = jest.fn(async () => pauses);
  const scan = new QrScan(() => ({ layout, onInvalidQr, onQrResolved, onMultipleQrCandidatesDetected }));
  const look = async (ms: number, ...codes: string[]) => {
    for (let passed = 0; passed < ms; passed += 100) {
      for (const data of codes) scan.handleBarcodeScanned({ data });
      await jest.advanceTimersByTimeAsync(100);
    }
  };
  const keys = () => scan.store.getState().qrCandidates.map(({ key }) => key);
  return { scan, look, keys, onQrResolved, onInvalidQr, onMultipleQrCandidatesDetected };
}

afterEach(() => jest.clearAllTimers());

test('resolves a single code after 700 ms, unless a second one appears before', async () => {
  const { scan, look, onQrResolved } = open();
  await look(600, A);
  expect(onQrResolved).not.toHaveBeenCalled();
  await look(3000, A, B);
  // B has appeared in time, so the user has to choose.
  expect(onQrResolved).not.toHaveBeenCalled();

  scan.resetQrScan();
  await look(5000, A);
  expect(onQrResolved).toHaveBeenCalledTimes(1);
  expect(onQrResolved).toHaveBeenCalledWith(expect.objectContaining({ sn: '310524C1A7F10001', rawQrUrl: A }));
  expect(scan.store.getState()).toEqual({ qrCandidates: [], isResolved: true });
});

test('offers several codes as candidates, and removes those that are no longer detected', async () => {
  const { scan, look, keys, onMultipleQrCandidatesDetected } = open({ pauses: false });
  await look(500, A, B);
  expect(keys()).toEqual([A, B]);
  // Pausing the preview has failed, so it is requested again.
  expect(onMultipleQrCandidatesDetected.mock.calls.length).toBeGreaterThan(1);
  await look(2700, B);
  expect(keys()).toEqual([B]);
  await look(700, B);
  expect(scan.store.getState().isResolved).toBe(true);
});

test('markers do not move while the preview is paused', async () => {
  const { scan, look } = open();
  await look(200, A, B);
  const place = () => scan.store.getState().qrCandidates.map(({ position }) => position);
  const before = place();
  scan.handleBarcodeScanned({ data: A, cornerPoints: [{ x: 300, y: 300 }] });
  expect(place()).toEqual(before);
});

test('calls onQrResolved again about every 2.7 s for a code that it rejects', async () => {
  const { look, onQrResolved } = open({ takes: false });
  const times: number[] = [];
  onQrResolved.mockImplementation(async () => {
    times.push(Date.now());
    return false;
  });
  await look(9000, A);
  const pauses = times.slice(1).map((time, index) => time - (times[index] ?? 0));
  expect(pauses.length).toBeGreaterThan(1);
  for (const pause of pauses) expect(pause).toBeCloseTo(2700, -3);
});

test('reports an invalid code about every 4 s, unless a valid one is detected before', async () => {
  const { look, onInvalidQr } = open();
  await look(1400, FOREIGN);
  expect(onInvalidQr).not.toHaveBeenCalled();
  await look(8200, FOREIGN);
  expect(onInvalidQr.mock.calls.length).toBe(3);

  const other = open();
  await other.look(1000, FOREIGN);
  await other.look(300, FOREIGN, A);
  await other.look(3000);
  expect(other.onInvalidQr).not.toHaveBeenCalled();
});

test.each([
  ['only an invalid code', [FOREIGN], 'invalid', { qrCandidates: [], isResolved: false }],
  ['the same code twice', [A, A], 'resolved', { qrCandidates: [], isResolved: true }],
  [
    'two codes',
    [A, B, FOREIGN],
    'candidates',
    {
      qrCandidates: [
        expect.objectContaining({ position: { left: 169, top: 396 } }),
        expect.objectContaining({ position: { left: 169, top: 464 } }),
      ],
      isResolved: false,
    },
  ],
])('resolveScannedResultsDirectly handles a picture with %s', async (_, texts, outcome, state) => {
  const { scan, onInvalidQr } = open();
  expect(scan.resolveScannedResultsDirectly(texts.map((data) => ({ data })))).toBe(outcome);
  expect(onInvalidQr).toHaveBeenCalledTimes(outcome === 'invalid' ? 1 : 0);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(scan.store.getState()).toEqual(state);
});

test.each([
  [
    'at the center of the corners of its code',
    {
      cornerPoints: [
        { x: 100, y: 200 },
        { x: 200, y: 300 },
        { x: Number.NaN, y: 0 },
      ],
    },
    [124, 224],
  ],
  [
    'at the center of the bounds of its code, but not at the edge of the screen',
    { bounds: { origin: { x: 0, y: 200 }, size: { width: 20, height: 20 } } },
    [16, 184],
  ],
  ['above the buttons', { cornerPoints: [{ x: 500, y: 900 }] }, [322, 664]],
  ['at the center of the screen when the position is unknown', {}, [169, 396]],
])('a marker is placed %s', (_, sighting, [left, top]) => {
  expect(resolveQrCandidatePosition(sighting, 0, layout)).toEqual({ left, top });
});
