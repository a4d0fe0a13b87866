import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { Size } from '@/core/helpers/fit-into';
import { QueryWrapper } from '@/core/queries/query-client.fixture';
import { useDeviceTemplateResolution } from './use-device-template-resolution';

let mockProduct: object;
jest.mock('@/shell/services/services', () => ({ httpClient: { get: async () => ({ data: mockProduct }) } }));

const mockAnswers: Record<string, (size: Size) => void> = {};
jest.mock('./fetch-picture-size', () => ({
  ...jest.requireActual('./fetch-picture-size'),
  fetchPictureSize: (uri: string) =>
    new Promise((resolve) => {
      mockAnswers[uri] = resolve;
    }),
}));

test('a screen is as large as its product says', async () => {
  mockProduct = { display: { resolution: { width: 400, height: 300 } } };
  const { result } = await renderHook(() => useDeviceTemplateResolution({ productId: 'TD412A' }), {
    wrapper: QueryWrapper,
  });
  await waitFor(() => expect(result.current.resolutionSource).toBe('product'));

  const template = { template_id: '1', name: 'Door', pixel_width: 300, pixel_height: 400 };
  const { isTemplateSupported } = result.current;
  expect(isTemplateSupported(template)).toBe(true);
  expect(isTemplateSupported({ ...template, pixel_width: 400 })).toBe(false);
  expect(isTemplateSupported({ ...template, pixel_width: 0 })).toBe(false);
});

test('or as the picture on it now, when the product knows no better', async () => {
  mockProduct = { display: { resolution: { width: 0, height: 300 } } };
  const { result, rerender } = await renderHook(
    ({ previewUrl }: { previewUrl: string }) => useDeviceTemplateResolution({ productId: 'X', previewUrl }),
    { wrapper: QueryWrapper, initialProps: { previewUrl: 'a' } },
  );
  await rerender({ previewUrl: 'b' });
  await act(async () => mockAnswers.a?.({ width: 1, height: 1 }));
  expect(result.current).toMatchObject({
    effectiveResolution: null,
    resolutionSource: 'none',
    isLoading: true,
  });
  await act(async () => mockAnswers.b?.({ width: 800, height: 480 }));
  expect(result.current).toMatchObject({
    effectiveResolution: { width: 800, height: 480 },
    resolutionSource: 'preview',
  });
});
