import { act, renderHook, screen } from '@testing-library/react-native';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { useQrScanner } from './use-qr-scanner';

jest.mock('@/platform/qr-camera', () => ({ canReadPictures: () => false }));

it('shows an error instead of the album on a phone that cannot read QR codes from pictures', async () => {
  const options = { isCameraActive: true, onQrResolved: async () => true };
  const { result } = await renderHook(() => useQrScanner(options), { wrapper: UIKitProvider });
  await act(async () => result.current.chooseFromAlbum());
  expect(screen.getByText("This phone can't read QR codes from pictures")).toBeTruthy();
});
