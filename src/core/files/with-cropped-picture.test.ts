import { ImageManipulator } from 'expo-image-manipulator';
import { withCroppedPicture } from './with-cropped-picture';

const picture = { release: jest.fn() };
const context = { crop: jest.fn(), resize: jest.fn(), renderAsync: jest.fn(), release: jest.fn() };
jest.mock('expo-image-manipulator', () => ({ ImageManipulator: { manipulate: jest.fn() } }));
beforeEach(() => {
  jest.mocked(ImageManipulator.manipulate).mockReturnValue(context as never);
  context.renderAsync.mockResolvedValue(picture);
});

const rect = { originX: 0, originY: 0, width: 4000, height: 2400 };
const cut = (size?: { width: number; height: number }, use = async () => {}) =>
  withCroppedPicture({ uri: 'photo', rect, size }, use);

test.each([
  [undefined, []],
  [{ width: 4000, height: 2400 }, []],
  [
    { width: 800, height: 480 },
    [
      [2000, 1200],
      [1000, 600],
      [800, 480],
    ],
  ],
  [
    { width: 1000, height: 600 },
    [
      [2000, 1200],
      [1000, 600],
    ],
  ],
  [{ width: 8000, height: 4800 }, [[8000, 4800]]],
])('scales the cut-out to %p, at most by half in each step', async (size, steps) => {
  await cut(size);
  expect(context.resize.mock.calls.map(([{ width, height }]) => [width, height])).toEqual(steps);
});

test('releases the memory of a picture even when its use or the rendering fails', async () => {
  await expect(cut(undefined, () => Promise.reject(new Error('full')))).rejects.toThrow('full');
  expect([picture.release, context.release].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  context.renderAsync.mockRejectedValueOnce(new Error('no picture'));
  await expect(cut()).rejects.toThrow('no picture');
  expect(context.release).toHaveBeenCalledTimes(2);
});
