import { clampCropRectToImage } from '@/core/files/crop-rect';
import { calculateCropSize, fitFrame, getFrameLimits } from '@/ui/crop/crop-frame-size';
import { buildRatioOptions, getToggleableRatio } from './crop-ratios';
import { getDeviceCropQualityLimit, getDeviceTargetResolution } from './device-crop';

const size = (width: number, height: number) => ({ width, height });

test.each([
  [16 / 9, 390, 600, size(358, 201)],
  [9 / 16, 390, 600, size(319, 568)],
  [1, 390, 600, size(358, 358)],
])('finds the largest frame with ratio %f in a container of %i × %i', (ratio, width, height, frame) => {
  expect(calculateCropSize(ratio, width, height)).toEqual(frame);
});

test.each([
  ['a large picture', size(3000, 2000), size(300, 400), size(180, 120), size(300, 200)],
  ['a flat picture', size(200, 100), size(100, 100), size(80, 50), size(100, 50)],
])('limits the size of the frame for %s', (_, picture, container, min, max) => {
  expect(getFrameLimits(picture, container)).toEqual({ min, max });
});

test.each([
  [size(300, 400), size(300, 168)],
  [size(320, 180), size(320, 179)],
  [size(400, 400), size(358, 201)],
])('scales the frame down if it is larger than %p', (max, frame) => {
  expect(fitFrame(size(358, 201), { min: max, max })).toEqual(frame);
});

test.each([
  [
    [-3.2, 10.7, 500.4, 300],
    [0, 10, 400, 290],
  ],
  [
    [450, 20, 100, 100],
    [399, 20, 1, 100],
  ],
  [
    [10.5, 20.2, 99.1, 50.3],
    [10, 20, 100, 51],
  ],
])('rounds the rectangle %p to whole pixels inside the picture', (rect, expected) => {
  const [originX = 0, originY = 0, width = 0, height = 0] = rect;
  expect(Object.values(clampCropRectToImage({ originX, originY, width, height }, size(400, 300)))).toEqual(
    expected,
  );
});

test.each([
  [size(4000, 3000), size(800, 480), 5, false],
  [size(400, 300), size(800, 480), 1, true],
  [size(12000, 9000), size(800, 480), 10, false],
  // A rounding error would make this picture seem too small.
  [size(250, 122), size(250, 122), 1, false],
])('limits the zoom for picture %p and screen %p to %i', (picture, target, maxScale, requiresUpscaling) => {
  expect(getDeviceCropQualityLimit(picture, target)).toEqual({ maxScale, requiresUpscaling });
});

test('the target resolution and the ratio follow the orientation of the frame', () => {
  const device = size(800, 480);
  expect(getDeviceTargetResolution(device, 0.6)).toEqual(size(480, 800));
  expect(getDeviceTargetResolution(device, 800 / 480)).toBe(device);
  const wide = buildRatioOptions().find(({ id }) => id === '16:9');
  expect(wide && getToggleableRatio(wide, 'portrait')).toBe(0.5625);
  expect(wide && getToggleableRatio({ ...wide, ratio: 0.75 }, 'landscape')).toBe(4 / 3);
});
