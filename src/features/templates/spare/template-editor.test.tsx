import { fireEvent, render, screen } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { LatestTemplateDataModal } from './latest-template-data-modal';
import { TemplateEditorWebview } from './template-editor-webview';

const mockWebView = jest.fn((_props: { source?: { uri: string } }) => null);
jest.mock('react-native-webview', () => ({ WebView: (props: object) => mockWebView(props) }));
let mockAssets: { localUri: string }[] | undefined;
jest.mock('expo-asset', () => ({ useAssets: () => [mockAssets] }));
jest.mock('react-native/Libraries/Utilities/useWindowDimensions', () => ({
  default: () => ({ width: 400, height: 800, scale: 1, fontScale: 1 }),
}));

const source = () => mockWebView.mock.lastCall?.[0].source;

test('loads the packaged editor when its file is available, and the one on the server immediately', async () => {
  const { rerender } = await render(<TemplateEditorWebview />);
  expect(source()).toBeUndefined();
  mockAssets = [{ localUri: 'file:///cache/templater.html' }];
  await rerender(<TemplateEditorWebview />);
  expect(source()).toEqual({ uri: 'file:///cache/templater.html?route=/templatePreview' });
  await rerender(<TemplateEditorWebview sourceFrom="server" route="/edit" />);
  expect(source()).toEqual({ uri: 'http://localhost:4700/#/edit' });
});

test('shows the unfinished template in its aspect ratio, and reports Cancel and Confirm', async () => {
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  await render(
    <GestureHandlerRootView>
      <LatestTemplateDataModal
        visible
        uri="https://qel.example/last.png"
        templateSize={{ width: 960, height: 640 }}
        setVisible={note('hide')}
        onCancel={note('cancel')}
        onConfirm={note('confirm')}
      />
    </GestureHandlerRootView>,
  );
  const { width, height } = screen.getByTestId('latest-template').props.style;
  expect([width, Math.round(height)]).toEqual([350, 233]);
  await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Confirm' }));
  expect(calls).toEqual(['cancel', 'hide', 'confirm', 'hide']);
});
